import type { HelpTexts } from "./index";

export const texts: HelpTexts = [
  "MCP — fjarstýring",
  "Tengja",
  "Aftengja",
  "Ræstu staðbundna ræsiforritið sem fylgir, eða stilltu companion.mjs sem MCP-þjón um stdio í biðlaranum þínum og kallaðu á abc_launch. Node.js 22 eða nýrri útgáfa er nauðsynleg. Hafðu vafrasíðuna opna: tengihnappurinn sýnir hvort stýringin er virk.",
  "Biðlarinn les fyrst tilvik, möguleika og útgáfu skjalsins. Hann getur skoðað nótnaskrift, nótur, raddir, athugasemdir, hljóð, sýnir og stillingar. Breytingar krefjast núverandi útgáfu og einkvæms beiðniauðkennis. Notaðu forskoðun þar sem hún er til; Afturkalla endurheimtir fyrri tónlist.",
  "Notaðu stjórntækjalistann fyrir fínstillingar og umbreytingarglugga. Virkjað stjórntæki sannar ekki árangur: lestu stöðu og greiningu á eftir. Ef staðfestingar eða texta er þörf fær biðlarinn nákvæma spurningu. Heimildir í vafranum veitir þú áfram sjálf eða sjálfur.",
  "Útflutningur notar venjulega framvindugluggann með auglýsingaborða. Byrjaðu útflutning, fylgstu með verkinu, lestu umbreytingarskýrsluna og sæktu skrána eftir niðurtalninguna. Samþykktu sérstaklega XM/MOD-umbreytingu með tapi. Eftir að hætt er við kemur engin skrá.",
  "Forritið hlustar aðeins á þessari tölvu og notar tímabundinn aðgangslykil. Það veitir ekki frjálsan aðgang að diski eða kerfi. Hljóð, MIDI, hljóðnemi, nýir gluggar og heilskjár lúta reglum vafrans. Aftengja stöðvar nýjar skipanir; hætta má við útflutning sem er í gangi í glugga hans.",
  "HTML-kennslustund — sjálfstæður æfingaspilari",
  "Flyttu út eina HTML-skrá með nótum, hljóðum, höfundaupplýsingum og athugasemdum kennarans. Hamir: spilun, skref fyrir skref með bilslánni, æfing á lyklaborði tölvunnar eða með Web MIDI. Veldu nákvæmlega röddina sem þú fylgir. Í hljómum þarf hver tónn að vera í réttri áttund; rangur tónn heldur staðnum og bætir við rauðu villumerki. Veldu áttund lyklaborðsins með −/+.",
  "Kennslustundin býður öll 20 tungumálin, 17 þemu, grafískar brellur, aðdrátt, A/B-lykkjur og ræsivalkosti. Bættu við ?help=1 til að fá alla hjálp stjórnborðsins. Fyrir stýringu um MCP skal opna útfluttu kennslustundina með abc_launch og artifactId hennar. Svör frá MCP eru skráð sér og teljast aldrei leikur nemandans.",
  "Staðbundið ræsiforrit er nauðsynlegt. Opnaðu síðuna með ræsiforritinu sem fylgir eða með abc_launch.",
];

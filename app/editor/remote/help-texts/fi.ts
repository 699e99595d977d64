import type { HelpTexts } from "./index";

export const texts: HelpTexts = [
  "MCP — etäohjaus",
  "Yhdistä",
  "Katkaise",
  "Käynnistä mukana tuleva paikallinen käynnistin, tai määritä companion.mjs asiakasohjelmaasi stdio-yhteyttä käyttäväksi MCP-palvelimeksi ja kutsu abc_launch. Tarvitaan Node.js 22 tai uudempi. Pidä selaimen sivu auki: yhteyspainike näyttää, onko ohjaus käytössä.",
  "Asiakasohjelma lukee ensin istunnot, toiminnot ja asiakirjan version. Se voi tutkia nuotinnusta, nuotteja, ääniä, merkintöjä, sointia, näkymiä ja asetuksia. Muutokset vaativat nykyisen version ja yksilöllisen pyyntötunnuksen. Käytä esikatselua, kun se on tarjolla; Kumoa palauttaa edellisen musiikin.",
  "Säätimien luettelo on hienosäätöä ja muunnosikkunoita varten. Käytetty säädin ei todista onnistumista: lue sen jälkeen tila ja diagnostiikka. Jos tarvitaan vahvistus tai teksti, asiakasohjelma saa täsmällisen kysymyksen. Selaimen luvat annat edelleen itse.",
  "Vienti käyttää tuttua edistymisikkunaa ja mainospalkkia. Aloita vienti, seuraa sen työtä, lue muunnosraportti ja nouda tiedosto lähtölaskennan jälkeen. Hyväksy häviöllinen XM/MOD-muunnos erikseen. Peruutuksen jälkeen tiedostoa ei enää tule.",
  "Ohjelma kuuntelee vain tätä tietokonetta ja käyttää tilapäistä pääsyavainta. Se ei anna vapaata pääsyä levylle eikä järjestelmään. Ääni, MIDI, mikrofoni, uudet ikkunat ja koko näyttö noudattavat selaimen sääntöjä. Katkaise pysäyttää uudet etäkomennot; käynnissä olevan viennin voi peruuttaa sen ikkunassa.",
  "HTML-oppitunti — itsenäinen harjoitussoitin",
  "Vie yksi HTML-tiedosto, jossa on nuotti, äänet, tekijätiedot ja opettajan merkinnät. Tilat: kuuntelu, askel kerrallaan välilyönnillä, harjoittelu tietokoneen näppäimistöllä tai Web MIDI -soittimella. Valitse tarkasti seurattava ääni. Soinnuissa jokaisen sävelen on oltava oikeassa oktaavissa; väärä sävel pitää paikan ja lisää punaisen virhemerkin. Valitse näppäimistön oktaavi painikkeilla −/+.",
  "Oppitunnissa on kaikki 20 kieltä, 17 teemaa, grafiikkatehosteet, zoomaus, A/B-silmukat ja käynnistysasetukset. Lisää ?help=1, niin näet konsolin koko ohjeen. MCP-ohjausta varten avaa viety oppitunti komennolla abc_launch ja sen artifactId-tunnuksella. MCP:n antamat vastaukset kirjataan erikseen, eivätkä ne koskaan ole oppilaan soittoa.",
  "Paikallinen käynnistin tarvitaan. Avaa tämä sivu mukana tulevalla käynnistimellä tai komennolla abc_launch.",
];

/*
 * Holds the Finnish wording of the desktop help, with the same six keys as the English text, so
 * that the test can compare the two and the section can show either.
 */
import type { DesktopTexts } from "./index";

/**
 * Finnish marks case with endings, which would alter a literal name. The sentences therefore let a
 * common noun take the ending and leave the name whole: "tiedostoon mcp-config.json" and not an
 * inflected file name. Keep to that for file names, folders and menu paths, which the reader must
 * be able to recognise exactly. The count of languages is inflected too, "kahdellakymmenellä", so
 * a search for the basic form of the number won't find it when it has to change.
 */
export const texts: DesktopTexts = {
  title: "Työpöytäversio Windowsille",
  install:
    "Tämä versio on 64-bittiselle Windowsille. Setup asentaa sen nykyiselle käyttäjälle; Portable toimii ilman asennusta. Pidä siirrettävä ohjelmatiedosto kansiossa, johon voi kirjoittaa: sen vieressä oleva kansio Velmora-Data sisältää asetukset, viennit ja MCP-asetukset, joten siirrä ne yhdessä. Asennettu versio pitää tietonsa Windows-käyttäjäprofiilissasi; asennuksen poistaminen ei hävitä niitä.",
  files:
    "File → Open tuo tuetut musiikki-, ääni- ja äänipankkitiedostot editorin tavallisin tarkistuksin. Vienti toimii kuten muutenkin; kohteen valitset Windowsin tallennusikkunassa. Help → Application data avaa asetusten kansion. Tallenna projektista varmuuskopio ennen sulkemista. Viety HTML-oppitunti on edelleen oma tiedostonsa selainta varten.",
  mcp: "MCP käynnistyy ja pysähtyy sovelluksen mukana eikä vaadi erillistä asennusta; pidä työpöytäeditori auki. Help → Create MCP client configuration kirjoittaa merkinnän tiedostoon mcp-config.json: tuo se MCP-asiakkaaseesi. Merkinnässä nimetty stdio-välityspalvelin yhdistää asiakkaan tähän avoinna olevaan editoriin eikä koskaan käynnistä toista. Selaimen apuohjelma ja työpöydän apuohjelma pysyvät erillään.",
  permissions:
    "Salli MIDI-laitteiden tai mikrofonin käyttö vain, kun tarvitset niitä. Muokkaus ja toisto toimivat paikallisesti mukana tulevin aineksin; ulkoiset linkit ja valinnaiset nuotinnuspalvelut vaativat yhteyden. Irrotetut ikkunat jakavat pääikkunan tilan. Sovellus muistaa ikkunansa koon. F11 vaihtaa koko näytön tilaa; vienti-ikkuna poistuu siitä itse.",
  limits:
    "Työpöydän valikot ovat vain englanniksi; editori ja tämä osio ovat saatavilla kaikilla kahdellakymmenellä kielellä. Automaattista päivitystä ei ole, eikä ohjelmatiedostoissa ole digitaalista allekirjoitusta. MIDI-laitteet, mikrofonitulo ja äänen viive riippuvat laitteistostasi: kokeile niitä tietokoneella, jota aiot käyttää.",
};

/*
 * Keeps the Portuguese text of the help on the desktop edition, as a title and five passages in a
 * constant object. The vocabulary is that of European Portuguese, as in “utilizador”, “ficheiros”
 * and “ecrã”, although the file name gives no region. New sentences should follow it, along with
 * the formal imperative of “Guarde” and “Permita”.
 */
import type { DesktopTexts } from "./index";

/**
 * In permissions, F11 both enters and leaves full screen, whereas the export window leaves it
 * without a key press; the two statements describe different triggers and both are needed. The
 * same passage separates what works locally, editing and playback, from what needs a network,
 * external links and the optional transcription services. Moving a feature from one side to the
 * other calls for a change in this sentence.
 */
export const texts: DesktopTexts = {
  title: "Edição desktop para Windows",
  install:
    "Esta edição destina-se ao Windows de 64 bits. Setup instala-a para o utilizador atual; Portable funciona sem instalação. Guarde o executável portátil numa pasta onde se possa escrever: a sua pasta Velmora-Data, ao lado do executável, contém as preferências, as exportações e as definições de MCP; mova, por isso, os dois juntos. A edição instalada guarda os dados no seu perfil de utilizador do Windows; a desinstalação não os apaga.",
  files:
    "File → Open importa os ficheiros de música, som e bancos de sons suportados, com as verificações habituais do editor. As exportações decorrem como sempre; a janela de gravação do Windows escolhe o destino. Help → Application data abre a pasta das definições. Guarde uma cópia de segurança do projeto antes de fechar. Uma lição HTML exportada continua a ser um ficheiro independente para o navegador.",
  mcp: "O MCP arranca e para com a aplicação e não precisa de instalação à parte; mantenha aberto o editor desktop. Help → Create MCP client configuration escreve uma entrada em mcp-config.json: importe-a no seu cliente MCP. O proxy stdio indicado nessa entrada liga o cliente a este editor já aberto e nunca inicia outro. O programa acompanhante do navegador e o desktop permanecem separados.",
  permissions:
    "Permita o acesso a MIDI ou ao microfone apenas quando precisar. A edição e a reprodução funcionam localmente com os recursos incluídos; as ligações externas e os serviços opcionais de transcrição precisam de rede. As janelas separadas partilham o estado da janela principal. A aplicação lembra-se do tamanho da janela. F11 liga ou desliga o ecrã inteiro; a janela de exportação sai dele por si própria.",
  limits:
    "Os menus desktop estão só em inglês; o editor e esta secção existem nas vinte línguas. Não há atualização automática, e os executáveis não têm assinatura digital. O equipamento MIDI, a entrada do microfone e a latência do som dependem dos seus dispositivos: experimente-os no computador de destino.",
};

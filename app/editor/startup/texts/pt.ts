/*
 * Supplies the European Portuguese wording of the startup console as two plain lookup tables.
 * `texts` leads from an English phrase to its translation, while `descriptions` explains startup
 * options under their own names. Both are built once, when the module loads, and hold nothing but
 * strings, so there is no logic and no order of calls to respect. The import is type-only and
 * vanishes on compilation: the module doesn't need `./index` at run time, and an import in the
 * other direction makes no cycle there.
 */
import type { StartupDescriptions, StartupTexts } from "./index";

/**
 * The English phrase is itself the key, so it has to match character for character, final full
 * stop included. Rewording a phrase in English therefore means renaming its key in the other
 * language tables too. `StartupTexts` also accepts the five entries of the Chinese table, so an
 * entry dropped here brings no compiler error. What the user types or presses literally, such as
 * `#help=1`, `url --options` and F11, stays as it is inside the Portuguese sentences.
 */
export const texts: StartupTexts = {
  "Startup console": "Consola de arranque",
  "Local file": "Ficheiro local",
  Cancel: "Cancelar",
  Continue: "Continuar",
  Close: "Fechar",
  Command: "Comando",
  Run: "Executar",
  Help: "Ajuda",
  Themes: "Temas",
  Languages: "Idiomas",
  Status: "Estado",
  "Cancel startup": "Cancelar o arranque",
  "Startup options": "Opções de arranque",
  "Choose file": "Escolher ficheiro",
  Start: "Iniciar",
  "Unknown option": "Opção desconhecida",
  "Startup error": "Erro de arranque",
  "Document loaded.": "Documento carregado.",
  "Playback started.": "Reprodução iniciada.",
  "Startup cancelled.": "Arranque cancelado.",
  "Document changed; startup cancelled.": "Documento alterado; arranque cancelado.",
  "Show startup arguments and examples": "Mostrar os argumentos de arranque e exemplos",
  "Use the logo menu or #help=1 to list all startup arguments.":
    "O menu do logótipo ou #help=1 lista todos os argumentos de arranque.",
  "This is an application console, not a Windows PowerShell process.":
    "Esta é uma consola da aplicação, não um processo do Windows PowerShell.",
  "Local paths are not read silently. Use the supplied launcher or choose the file explicitly.":
    "Os caminhos locais não são lidos em silêncio. Use o lançador fornecido ou escolha o ficheiro.",
  "Autoplay and full screen may require a click. Browser F11 full screen is not controlled by the page.":
    "A reprodução automática e o ecrã inteiro podem exigir um clique. A página não controla o ecrã inteiro F11 do navegador.",
  "Choose the requested local file, or use the supplied launcher.":
    "Escolha o ficheiro local pedido ou use o lançador fornecido.",
  "The browser requires a click to enable audio or full screen.":
    "O navegador exige um clique para ativar o som ou o ecrã inteiro.",
  "Exit full screen before accessing a local file.":
    "Saia do ecrã inteiro antes de aceder a um ficheiro local.",
  "Full screen closed. Continue to choose the local file.":
    "Ecrã inteiro fechado. Continue para escolher o ficheiro local.",
  "Options apply to this session; they do not overwrite saved interface preferences.":
    "As opções valem para esta sessão; não substituem as preferências guardadas.",
  "Priority: URL fragment > URL query > launcher options > saved preferences.":
    "Prioridade: fragmento do URL > consulta do URL > opções do lançador > preferências guardadas.",
  "Use url --options to display a reusable startup URL. No shell code is executed.":
    "Use url --options para ver um endereço de arranque reutilizável. Nenhum código de shell é executado.",
  "Full screen was refused by the browser.": "O navegador recusou o ecrã inteiro.",
  "MusicXML conversion has documented limitations.": "A conversão de MusicXML tem limites documentados.",
};

/**
 * Keys are option names and stay untranslated; "abc-text" is quoted because a bare property name
 * can't contain a hyphen. Words that are typed as values or commands, such as auto, midi, true and
 * themes, also keep their spelling inside the sentences. The numbers of `step` count rows to a
 * whole note: 4 gives one row for each quarter note, 16 gives four, and 12 gives 12 / 4 = 3, hence
 * the triplet grid. `zoom` names two different numbers: 90 applies without a saved choice, 100 is
 * what a reset brings.
 */
export const descriptions: StartupDescriptions = {
  help: "Mostra esta consola e a lista completa de opções; não carrega nem toca nenhum ficheiro.",
  console: "Mostra a consola de arranque depois de aplicar as outras opções.",
  lang: "Idioma da interface (aceitam-se códigos regionais como fr-FR).",
  layout: "Espaço de trabalho clássico de dois painéis ou Studio de quatro.",
  view: "Vista musical ativa; no Studio, a vista musical em foco.",
  theme: "Identificador do tema da interface. O comando themes lista-os todos.",
  zoom: "Tamanho da interface em percentagem. Sem escolha guardada: 90; a reposição continua a ser 100.",
  file: "URL ou caminho de um ficheiro ABC, MIDI, MusicXML ou projeto; caminhos locais exigem escolha explícita ou o lançador.",
  type: "Formato do documento pré-carregado; auto reconhece a extensão ou a assinatura.",
  "abc-text": "Texto ABC no endereço, codificado para URL. Exclui file, abc, template e library.",
  abc: "Parâmetro de partilha ABC existente, comprimido com LZ (não texto ABC simples).",
  template: "Carrega um modelo incluído em vez de restaurar o último documento.",
  library: "Abre um projeto da biblioteca pelo seu número, na mesma origem do navegador.",
  restore: "Restaura a última sessão só quando nenhum documento é indicado (predefinição: true).",
  source: "Fonte de dados da reprodução, não o banco de sons; midi exige um documento com MIDI de trabalho.",
  autoplay: "Pede a reprodução depois de carregar; pede um clique se o navegador bloquear o som.",
  start: "Cursor inicial em segundos da origem; a reprodução parte daí.",
  tempo: "Tempo de reprodução em BPM; não reescreve os campos Q:.",
  volume: "Nível geral de áudio em percentagem; aplica-se ao motor GM comum.",
  tune: "Número da melodia numa coleção ABC, a partir de 1.",
  follow: "Ativa ou desativa o seguimento fixo em todas as vistas musicais.",
  voice: "Identificador V: exato da voz ABC que a partitura e a origem seguem.",
  keyboard: "Modo de entrada do tracker com o teclado do computador; não pede acesso a equipamento MIDI.",
  step: "Resolução das linhas do tracker: 4=semínima, 16=semicolcheia, 12=grelha de tercinas.",
  stepplay: "Audição do tracker linha a linha; não é reprodução contínua.",
  metronome: "Ativa ou desativa o metrónomo da reprodução.",
  fullscreen: "Pede o ecrã inteiro da aplicação, após um clique se for precisa permissão.",
};

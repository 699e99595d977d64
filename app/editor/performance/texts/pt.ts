/**
 * Provides the European Portuguese wording of the performance panel, including its tips for
 * reading a capture. Two words carry double duty, so edit them by context and not by search and
 * replace. "Gravar" is the record button in `start`, but in `scoreTip` it means engraving the
 * score again. "Registo" is the application's log in `guide` and `localeTip`, but a browser
 * performance recording in `layoutTip` and `longTip`. The keys `export` and `function` are
 * reserved words: they work as property names, yet destructuring them needs a new name, as in `{
 * export: label }`.
 */
export const texts = {
  title: "Perfil de desempenho",
  close: "Fechar",
  duration: "Tempo máximo de gravação",
  start: "Gravar",
  stop: "Parar a captura",
  reset: "Limpar",
  export: "Exportar JSON",
  ready: "Pronto",
  recording: "A gravar",
  stopped: "Captura parada",
  elapsed: "Tempo decorrido",
  work: "Trabalho medido de scripts e página",
  longTasks: "Tarefas longas: número · máximo",
  forcedLayout: "Disposição forçada em fotogramas longos",
  lag: "Atraso máximo do temporizador",
  frames: "Intervalo entre fotogramas, limite P95",
  audioLate: "Notas atrasadas descartadas",
  function: "Função",
  calls: "Chamadas",
  self: "Próprio ms",
  total: "Total ms",
  maximum: "Máx ms",
  noData: "Ainda não há chamadas medidas.",
  insights: "Melhorias prioritárias",
  latency: "Operações em tempo decorrido, não em tempo de CPU",
  importLatency: "Importação MIDI",
  playLatency: "Preparação da reprodução",
  unavailable: "Indisponível",
  guide:
    "Abra este painel a partir do logótipo ou do indicador ao lado do registo. Grave, feche-o, use a aplicação normalmente, volte a abri-lo e pare. A gravação termina após a duração escolhida (no máximo cinco minutos).",
  scope:
    "São tempos decorridos do trabalho síncrono de scripts e página, não uma percentagem de CPU do sistema. A espera por áudio, ficheiros ou workers não é somada ao total.",
  selfNote:
    "O tempo próprio exclui as outras funções medidas; o total inclui-as. As funções chamadas sem serem medidas ficam no tempo próprio. P95 é o limite superior de um histograma. A medição também acrescenta algum trabalho.",
  apiNote:
    "Tarefas e fotogramas longos só são observados na janela principal, e não em todos os navegadores. As chamadas à aplicação feitas por vistas separadas são medidas. Os períodos em segundo plano não contam nos atrasos do temporizador e dos fotogramas.",
  privacy:
    "O relatório contém tempos, contagens e definições de apresentação, não música, nomes nem caminhos de ficheiros. Nada é enviado. A exportação pede a confirmação habitual.",
  cpuNote:
    "Para áudio nativo, gráficos, workers e uma árvore de chamadas por amostragem, use as ferramentas de desempenho do navegador. Este painel não consegue ler a carga de CPU do sistema operativo.",
  shortTip:
    "Grave uma importação, uma mudança de vista ou uma reprodução representativa antes de interpretar os resultados.",
  modelTip:
    "Ler o texto e construir o modelo custa muito: conserve as caches e passe mais análise pura para o Worker de importação.",
  scoreTip:
    "A gravura da partitura custa muito: mantenha a vista por páginas e evite gravar a cada mudança de tamanho ou fotograma.",
  pianoTip: "O desenho do piano roll custa muito: guarde o fundo em cache e desenhe só as notas visíveis.",
  trackerTip:
    "O desenho do tracker custa muito: reutilize os nós de linhas e colunas e atualize só as células alteradas.",
  followTip:
    "O realce ao seguir custa muito: reutilize os índices do texto e da partitura e agrupe os deslocamentos.",
  localeTip: "A tradução e o registo custam muito: agrupe as mensagens e exclua da tradução o DOM musical.",
  audioTip:
    "O agendamento do áudio custa muito: prepare antes as amostras e limite o trabalho de cada passo; não altere a qualidade do som durante os testes.",
  layoutTip:
    "Foi observada disposição forçada: agrupe as leituras de geometria antes de escrever no DOM e examine o registo de desempenho do navegador.",
  lateTip:
    "Foram observados atrasos do temporizador ou notas descartadas: verifique a margem do agendamento e os desenhos simultâneos. Isto, por si só, não prova uma falha audível.",
  longTip:
    "Foram observadas tarefas longas na janela principal: divida as maiores operações síncronas e confirme a origem num registo de desempenho do navegador.",
  quietTip:
    "Não se encontrou um estrangulamento claro nesta captura; isso não prova que todas as operações são rápidas.",
  compareTip:
    "Compare a mesma peça com a mesma fonte, vista, zoom e duração, com este painel fechado. Altere uma definição de cada vez; repita as medições.",
};

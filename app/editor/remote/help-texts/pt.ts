/*
 * Holds the Portuguese help on remote control and on exported lessons as constant data. Its order
 * matches the Dutch, Swedish and Turkish lists, so code that takes a text by its place finds the
 * same subject in each of them. The wording is European Portuguese, as "ecrã" and "ficheiro" show.
 */
import type { HelpTexts } from "./index";

/**
 * The page's language is cut at the first hyphen before it is looked up in page-language.ts:
 * "pt-BR" becomes "pt", just as "pt-PT" does. A regional variant would therefore need more than a
 * second list beside this one. Each paragraph is a single string, however long, because a
 * paragraph split in two would move the places of those behind it.
 */
export const texts: HelpTexts = [
  "MCP — controlo remoto",
  "Ligar",
  "Desligar",
  "Inicie o lançador local fornecido, ou configure companion.mjs como servidor MCP stdio no seu cliente e chame abc_launch. É necessário Node.js 22 ou posterior. Mantenha a página do navegador aberta: o botão de ligação mostra se o controlo está ativo.",
  "O cliente lê primeiro as instâncias, as funções e a revisão do documento. Pode examinar notação, notas, vozes, anotações, som, vistas e definições. Cada alteração exige a revisão atual e um identificador de pedido único. Use a pré-visualização quando existir; Anular repõe o estado musical anterior.",
  "O catálogo de controlos serve para ajustes finos e janelas de conversão. Um controlo acionado não prova o resultado: leia depois o estado e o diagnóstico. Se for precisa uma confirmação ou um texto, o cliente recebe a pergunta exata. As permissões do navegador continuam a ser dadas por si.",
  "As exportações usam a janela de progresso e a faixa publicitária habituais. Inicie a exportação, consulte a tarefa, leia o relatório de conversão e recolha o ficheiro após a contagem decrescente. Aprove expressamente as conversões XM/MOD com perdas. Depois de cancelar não chega nenhum ficheiro.",
  "O programa só escuta neste computador e usa um código de acesso temporário. Não dá acesso livre ao disco nem ao sistema. Som, MIDI, microfone, novas janelas e ecrã inteiro seguem as regras do navegador. Desligar interrompe novos comandos remotos; uma exportação em curso cancela-se na sua janela.",
  "Lição HTML — leitor de prática independente",
  "Exporte um único ficheiro HTML com partitura, sons, créditos e anotações do professor. Modos: reprodução, passo a passo com a barra de espaço, prática com o teclado do computador ou com Web MIDI. Escolha a voz a seguir. Nos acordes conta cada nota na oitava certa; uma nota errada mantém a posição e acrescenta uma marca vermelha. Com −/+ escolhe a oitava do teclado do computador.",
  "A lição oferece 20 línguas, 17 temas, efeitos gráficos, zoom, repetições A/B e opções de arranque. Acrescente ?help=1 para a ajuda completa da consola. Para o controlo por MCP, abra a lição exportada com abc_launch e o seu artifactId. As respostas dadas por MCP são registadas à parte e nunca contam como execução do aluno.",
  "É necessário o lançador local. Abra esta página com o lançador fornecido ou com abc_launch.",
];

/*
 * Holds the quest table: numbered stages carry a text and a marker, until a stage such as 40 is
 * just done.
 */
import type { QuestDef } from '../rules/records.ts';

export const QUESTS: Readonly<Record<string, QuestDef>> = {
  mq01: {
    ...{ title: 'Входящий № 1', main: true, desc: 'Очнулись у доктора. Сумка пропала, память на месте, и обе врут.' },
    stages: {
      10: { text: 'Поговорить с доктором.', marker: { npc: 'doctor' } },
      20: { text: 'Выйти во двор и осмотреться.', marker: { npc: 'tamara' } },
      40: { done: true },
    },
  },
};

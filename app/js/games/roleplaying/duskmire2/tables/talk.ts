import type { NpcId } from '../rules/types.ts';

/** Lines by key: `hello`, a quest and its value, or `chat` and a number. */
export type Speech = Readonly<Record<string, string>>;
export const TALK: Readonly<Record<NpcId, Speech>> = {
  orsela: { hello: 'Здравствуйте.' },
  kelmra: { hello: 'Здравствуйте.', tools3: 'Готово.' },
  tarrin: { hello: 'Здравствуйте.' },
  gudrik: { hello: 'Здравствуйте.' },
  dunmarl: { hello: 'Здравствуйте.' },
  elderan: { hello: 'Здравствуйте.', rescue: 'Три года я репетировал эту фразу.' },
  goose: { hello: 'Га.' },
};

import { type Speaker, speakers } from '#lib/music/speaking.ts';
import type { BotKey } from '../texts/cast.ts';

/** What somebody cries when he is hit and when he falls, in a voice of his own. */
export const cries: Readonly<Record<BotKey, { voice: Speaker; pain: string; death: string }>> = {
  plimsoll: { voice: speakers.man, pain: 'У́х!', death: 'Молоде́ц!' },
  gruffjaw: { voice: speakers.sergeant, pain: 'Зу́б!', death: 'По зу́бу!' },
  chitterz: { voice: speakers.imp, pain: 'Цы́к!', death: 'Хру́ст!' },
  vixtra: { voice: speakers.lady, pain: 'А́х!', death: 'Уво́лен!' },
  norbert: { voice: speakers.nerd, pain: 'О́й!', death: 'Отыгра́юсь!' },
  mothilda: { voice: speakers.ghost, pain: 'У́х!', death: 'Обожгла́сь!' },
  kelpo: { voice: speakers.giant, pain: 'Бу́ль!', death: 'Шла́нг!' },
  samovarr: { voice: speakers.robot, pain: 'Что́?!', death: 'Судья́!' },
  crateman: { voice: { ...speakers.bass, through: 'wall' }, pain: 'Никого́!', death: 'Кры́шка!' },
  lullabeth: { voice: speakers.woman, pain: 'О́х!', death: 'Ба́ю-ба́й!' },
  coombert: { voice: { ...speakers.child, nose: 0.5 }, pain: 'Слы́шь!', death: 'Курлы́к!' },
  klavdia: { voice: speakers.grandmother, pain: 'О́х ты́!', death: 'У́мница!' },
};

/** The commentator, for machines that have no voice of their own: high, fast, and always about to lose his voice. */
export const announcer: Speaker = { ...speakers.announcer, key: 50, pace: 1.2, range: 1.4 };

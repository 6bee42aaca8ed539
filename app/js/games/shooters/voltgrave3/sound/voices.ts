import { type Speaker, speakers } from '#lib/music/speaking.ts';
import type { BotKey } from '../texts/cast.ts';

/** What somebody cries when he is hit and when he falls, in a voice of his own. */
export const cries: Readonly<Record<BotKey, { voice: Speaker; pain: string; death: string }>> = {
  plimsoll: { voice: speakers.man, pain: 'А́й!', death: 'Зачёт!' },
  gruffjaw: { voice: speakers.sergeant, pain: 'Зу́б!', death: 'О́й, зу́б!' },
  chitterz: { voice: speakers.imp, pain: 'Цы́к!', death: 'Ми́нус я́!' },
  vixtra: { voice: speakers.lady, pain: 'А́х!', death: 'Не то́т ра́курс!' },
  norbert: { voice: speakers.nerd, pain: 'О́й!', death: 'Спи́сан!' },
  mothilda: { voice: speakers.ghost, pain: 'У́х!', death: 'Пога́сла!' },
  kelpo: { voice: speakers.giant, pain: 'Бу́ль!', death: 'На дно́!' },
  samovarr: { voice: speakers.robot, pain: 'Кипи́т!', death: 'Осты́л!' },
  crateman: { voice: { ...speakers.bass, through: 'wall' }, pain: 'Хру́п!', death: 'Стекло́!' },
  lullabeth: { voice: speakers.woman, pain: 'О́х!', death: 'Как не сты́дно!' },
  coombert: { voice: { ...speakers.child, nose: 0.5 }, pain: 'Ку́р!', death: 'Курлы́к!' },
  klavdia: { voice: speakers.grandmother, pain: 'О́й!', death: 'По мы́тому!' },
};

/** The announcer, for machines that have no voice of their own: he then speaks like everybody here. */
export const announcer: Speaker = { ...speakers.announcer, key: 38, pace: 0.9 };

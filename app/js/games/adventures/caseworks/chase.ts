import { startDrive } from '../kit/drive/drive.ts';
import type { Script } from '../kit/records.ts';
import type { Game } from '../kit/stage/game.ts';
import { lines } from '../kit/stage/lines.ts';

/** After the van, until it loses its number plate, on which somebody has written the address. */
export const vanChase = (g: Game): Script =>
  startDrive(g, 'chase', {
    notes(game) {
      Object.assign(game.flags, { vanChased: true, homeKnown: true });
      for (const id of ['ofrey', 'zenock', 'tollup', 'van']) game.place(id, 'nowhere');
    },
    onWin: lines`
      drovik: Ушёл на ободах. Но потерял табличку.
      plimb: «Если фургон найден, верните: Телехолм, 1, Флиндеру. Спасибо!»
      drovik: Вежливость погубила больше преступников, чем мы.
      drovik: Теперь у нас есть адрес. Машина знает дорогу.
    `,
  });

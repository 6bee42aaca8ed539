/*
 * Shows the result of a finished board game: a title for the player's place, the figures left on
 * their board, all players in order of arrival with a parting line, and what was won. Everything
 * is worked out again from the game and the reward in each draw; the only state that changes here
 * is the clock that moves the figures. Two buttons lead on, one through the callback for another
 * game and one by closing the screen through the UI.
 */
import { fillBox } from '#lib/canvas.ts';
import type { BoardGame } from '../rules/board.ts';
import type { UI } from '../ui.ts';
import { battleGroundPicture, heroPicture } from './pictures.ts';
import { colours, type Screen } from './ui-kit.ts';

/**
 * Indexed by place, which counts from 1, so the first entry is only a filler. The farewells below
 * are laid out in the same way.
 */
const titles = ['', 'Вы приехали первым!', 'Вы приехали вторым', 'Вы приехали третьим', 'Вас высадили первым'] as const;
/** What is said at the table, by the place of who says it. */
const farewells: readonly (readonly string[])[] = [
  [],
  [
    'Я не нарочно. Оно само расселось.',
    'Ещё чаю? Теперь можно не торопиться.',
    'Считать я не умею, я просто всем подвинулся.',
  ],
  [
    'На повороте надо было меняться местами.',
    'Я вторым и хотел. Первому вставать рано.',
    'Одно место! Одно! Хорошее, кстати, место.',
  ],
  ['Мои познакомились и забыли играть.', 'Зато у окна.', 'Я всё рассчитал. Кроме вас.'],
  ['Я тут с краю посижу, посмотрю.', 'У меня все были левые. Бывает.', 'Рано вышел, зато проводил.'],
];

export interface Reward {
  jade: number;
  /** A new rank, when this game has brought one. */
  rank: string | undefined;
}

/** How a game at the table has ended: who arrived when, and who sat with whom. */
export class BoardEndScreen implements Screen {
  private readonly ui: UI;
  private readonly game: BoardGame;
  private readonly reward: Reward;
  private readonly again: () => void;
  private time = 0;

  constructor(ui: UI, game: BoardGame, reward: Reward, again: () => void) {
    this.ui = ui;
    this.game = game;
    this.reward = reward;
    this.again = again;
  }

  draw(seconds: number): void {
    const { blocks } = this.ui;
    const { pen } = blocks;
    const { me, players, round } = this.game;
    this.time += seconds;
    pen.drawImage(battleGroundPicture('diner'), 0, 0, 640, 480);
    fillBox(pen, 'rgba(16,8,36,0.5)', 0, 0, 640, 480);
    blocks.text(titles[me.place] ?? '', 320, 56, {
      align: 'center',
      bold: true,
      serif: true,
      size: 32,
      colour: colours.gold,
    });
    // Drops the empty seats, so that the figures close up and stand centred.
    const crew = me.board.flatMap((piece) => (piece ? [piece] : []));
    crew.forEach(({ id, stars }, index) => {
      // A winner's crew is glad all the time. Otherwise each figure cheers for 1.4 seconds out of
      // every 5.6, and the index shifts the turn: the one at index 2 first cheers 2.8 seconds in.
      const isGlad = me.place === 1 || Math.floor(this.time / 1.4 + index) % 4 === 0;
      const { canvas, x, y } = heroPicture(id, isGlad ? 'glad' : 'stand');
      // Figures stand 84 apart until the row would pass 560, then move closer. Four stand at 194,
      // 278, 362 and 446; eight are only 70 apart.
      const at = 320 + (index - (crew.length - 1) / 2) * Math.min(84, 560 / Math.max(1, crew.length));
      // Every second figure stands 12 lower, which makes two rows. The hop is taken off as an
      // absolute value, so it only goes up.
      const floor = 216 + (index % 2) * 12 - (isGlad ? Math.abs(Math.sin(this.time * 5 + index)) * 7 : 0);
      pen.drawImage(canvas, at - x, floor - y);
      blocks.text('★'.repeat(stars), at, 244 + (index % 2) * 8, { align: 'center', size: 10, colour: '#ffe070' });
    });
    blocks.panel(60, 262, 520, 150);
    // Sorts a copy, because sort works in place and the list belongs to the game.
    [...players]
      .sort((one, other) => one.place - other.place)
      .forEach(({ name, place }, index) => {
        const y = 286 + index * 24;
        // The player's own row is found by name, so the names at one table must differ.
        const isMe = name === me.name;
        if (isMe) fillBox(pen, '#4c3f96', 68, y - 16, 504, 22);
        blocks.text(`${place}.`, 78, y, { bold: true, colour: colours.gold });
        blocks.text(name, 102, y, { bold: true, most: 120 });
        const words = farewells[place] ?? [];
        // The line is picked from the round and the length of the name, so it stays the same from
        // frame to frame. Round 9 and a name of five letters give 14 % 3 = 2, the third line.
        const line = isMe ? `Раундов: ${round}` : `«${words[(round + name.length) % words.length]}»`;
        blocks.text(line, 232, y, { colour: isMe ? colours.text : colours.dim, most: 334 });
      });
    const { jade, rank } = this.reward;
    // Parts that do not apply are blank and are filtered out before joining, so no stray commas
    // appear.
    const won = [`Нефрит: ${jade}`, me.place === 1 ? 'пропуск в лишний вагон' : '', rank ? `новый чин: ${rank}` : ''];
    blocks.text(won.filter(Boolean).join(', '), 320, 396, { align: 'center', colour: '#90f0c8' });
    blocks.button(150, 430, 165, 32, 'Ещё партию', 'again', { isMain: true, act: this.again });
    blocks.button(325, 430, 165, 32, 'Встать из-за стола', 'leave', { act: () => this.ui.closeScreen() });
  }
}

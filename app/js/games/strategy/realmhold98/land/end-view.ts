/*
 * Shows the closing page of a game: the verdict, a chronicle text and a table of the players. The
 * constructor settles once whose page it is and whether that seat has won, and plays the matching
 * sound; draw relies on those results and reads the rest from the game state. The button and the
 * back action both run the callback that the caller supplied.
 */
import { paintNight } from '../front/night.ts';
import type { Shell } from '../front/shell.ts';
import { Regions, type View } from '../front/views.ts';
import * as Heroes from '../rules/heroes.ts';
import * as Holdings from '../rules/holdings.ts';
import { allied } from '../rules/realm.ts';
import type { GameState } from '../rules/types.ts';
import { tell } from '../tables/chronicles.ts';
import { PLAYER_COLORS, PLAYER_NAMES } from '../tables/constants.ts';
import { wrap } from '../view/font.ts';
import type { Surface } from '../view/surface.ts';

/**
 * Looked up by the why of state.over; a key that is not listed simply leaves the sentence out, as
 * draw falls back to an empty string.
 */
const reasons: Readonly<Record<string, string>> = {
  defeat: 'Врагов не осталось.',
  lost: 'Не осталось ни городов, ни героев.',
  town: 'Город взят.',
  keep: 'Город потерян.',
  hero: 'Герой побеждён.',
  artifact: 'Вещь нашлась.',
  heart: 'Сердце Восьмой луны бьётся в городе.',
  goods: 'Всё собрано.',
  days: 'Срок вышел.',
  win: 'Дело сделано.',
  lose: 'Дело не удалось.',
};

/** The last page: who has won, what the chronicles make of it, and what everybody had. */
export class EndView implements View {
  readonly theme = 'title';
  readonly help = ['Enter: дальше.'];
  private readonly ui: Shell;
  private readonly state: GameState;
  private readonly next: () => void;
  private readonly label: string;
  private readonly regions = new Regions();
  readonly isWon: boolean;
  private readonly isShared: boolean;
  private readonly seat: number;

  constructor(ui: Shell, state: GameState, pid: number, next: () => void, label = 'В главное меню') {
    this.ui = ui;
    this.state = state;
    this.next = next;
    this.label = label;
    // -1 stands for no winner. It finds no player, so the page stays with pid and counts as a
    // defeat.
    const winner = state.over?.winner ?? -1;
    this.isShared = state.players.filter(({ human }) => human).length > 1;
    // Where several sit at one screen, it is the winner's page.
    this.seat = this.isShared && state.players[winner]?.human ? winner : pid;
    // An ally's victory counts as one's own. The test for a winner comes first, so allied is not
    // asked about -1.
    this.isWon = winner >= 0 && (winner === this.seat || allied(state, winner, this.seat));
    // Highlights the button from the start, so the keyboard has a target before the pointer has
    // moved.
    this.regions.hot = 'next';
    ui.sfx(this.isWon ? 'victory' : 'defeat');
  }

  draw(g: Surface): void {
    const { state, regions, isWon } = this;
    const { winner = -1, why = '' } = state.over ?? {};
    regions.clear();
    paintNight(g.ctx);
    g.panel(110, 60, 580, 470, 'paper');
    g.text(isWon ? 'Победа' : 'Поражение', 400, 100, {
      serif: true,
      size: 28,
      align: 'center',
      color: isWon ? '#7a4a10' : '#7a2c24',
      flat: true,
    });
    const who = this.isShared && winner >= 0 ? `${PLAYER_NAMES[state.players[winner]!.color]} игрок победил. ` : '';
    g.text(`${who}${reasons[why] ?? ''} День ${state.day}.`, 400, 130, {
      align: 'center',
      color: '#3a2410',
      flat: true,
    });
    const human = state.players[this.seat]!;
    // After a defeat with a known winner this is the winner. After a victory, or with no winner,
    // it is the first other player in list order, and null if there is none.
    const foe = state.players.find((one) => one !== human && (winner < 0 || one.id === winner || isWon)) ?? null;
    // Each paragraph is wrapped to a width of 500 and followed by an empty line. Lines start at
    // 166 and go down by 16, so the ninth sits at 294, just above the table titles at 300.
    const lines = tell(human.faction, foe?.faction ?? null, isWon, state.day)
      .split('\n')
      .flatMap((line) => [...wrap('text', line, 500), '']);
    lines.forEach((line, at) => {
      g.text(line, 146, 166 + at * 16, { color: '#3a2410', flat: true });
    });
    const top = 300;
    for (const [at, title] of ['Игрок', 'Города', 'Герои', 'Поединки', 'Золото'].entries())
      g.text(title, 150 + at * 112, top, { bold: true, color: '#7a4a10', flat: true });
    state.players.forEach((player, at) => {
      // Rows are 19 apart below the titles: the first player is at 322, the fourth at 379.
      const y = top + 22 + at * 19;
      g.ctx.fillStyle = PLAYER_COLORS[player.color]!;
      g.ctx.fillRect(136, y - 5, 10, 10);
      // The order must match the titles above, since both are placed by index in columns 112 wide.
      const cells = [
        `${PLAYER_NAMES[player.color]}${player.out ? ' (выбыл)' : ''}`,
        Holdings.list(state, player.id).length,
        Heroes.heroesOf(state, player.id).length,
        player.kills,
        player.res.gold,
      ];
      cells.forEach((cell, column) => {
        g.text(cell, 150 + column * 112, y, { color: '#3a2410', flat: true });
      });
    });
    regions.button(g, 'next', this.label, [310, 484, 180, 32], () => this.next());
  }
  pointer(type: 'down' | 'up' | 'move', x: number, y: number, button: number): void {
    this.regions.pointer(this.ui.gfx, type, x, y, button);
    // Puts the highlight back on the button when the pointer has left nothing highlighted.
    this.regions.hot ??= 'next';
  }
  key(code: string): void {
    this.regions.walk(code);
  }
  back(): boolean {
    this.next();
    return true;
  }
}

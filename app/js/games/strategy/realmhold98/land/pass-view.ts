/*
 * Shows a screen between two players at one computer, naming whose turn it is and waiting for a
 * confirmation. It paints a night sky in place of the map, so the next player's land stays hidden
 * until then. The button is registered anew with every draw, and both pointer and keyboard go
 * through the same regions. The confirm callback given by the caller decides what happens
 * afterwards.
 */
import { paintNight } from '../front/night.ts';
import type { Shell } from '../front/shell.ts';
import { Regions, type View } from '../front/views.ts';
import { Moons } from '../rules/realm.ts';
import type { GameState } from '../rules/types.ts';
import { PLAYER_COLORS, PLAYER_NAMES } from '../tables/constants.ts';
import { FACTIONS } from '../tables/factions.ts';
import { INK, type Surface } from '../view/surface.ts';

const jokes = [
  'Остальные смотрят в окно. Там тоже что-то происходит.',
  'Кто подглядывает, тому луна не светит.',
  'Самое время налить чаю тем, кто не ходит.',
  'Летописцы отвернулись. И вы отвернитесь.',
  'За спиной стоять можно. Дышать и советовать нельзя.',
];

/** One leaves the chair, another sits down. Nothing of the land can be seen. */
export class PassView implements View {
  readonly theme = 'title';
  readonly isPlay = true;
  readonly help = ['Передайте мышь тому, чей сейчас ход.', 'Enter или кнопка: начать.'];
  private readonly ui: Shell;
  private readonly state: GameState;
  private readonly confirm: () => void;
  private readonly seat: number;
  private readonly call: string;
  private readonly regions = new Regions();

  /**
   * Without options the seat is whoever has the turn at the moment of construction. A caller can
   * name another seat or another call, for instance to address someone out of turn.
   */
  constructor(ui: Shell, state: GameState, confirm: () => void, { seat = state.turn, call = 'ваш ход' } = {}) {
    this.ui = ui;
    this.state = state;
    this.confirm = confirm;
    this.seat = seat;
    this.call = call;
    // The button starts out as the highlighted one, so the keyboard has a target before the
    // pointer has moved.
    this.regions.hot = 'start';
  }

  draw(g: Surface): void {
    const { state, regions } = this;
    const player = state.players[this.seat]!;
    const colour = PLAYER_COLORS[player.color]!;
    // Old regions must go first, or every frame would add another start button.
    regions.clear();
    paintNight(g.ctx);
    g.panel(200, 180, 400, 220);
    g.ctx.fillStyle = colour;
    g.ctx.fillRect(214, 194, 372, 6);
    g.text(`${PLAYER_NAMES[player.color]} игрок, ${this.call}`, 400, 234, {
      serif: true,
      size: 20,
      align: 'center',
      color: INK.gold,
    });
    g.text(FACTIONS[player.faction].name, 400, 262, { align: 'center', color: FACTIONS[player.faction].color });
    g.text(Moons.dateText(state), 400, 284, { align: 'center' });
    // The choice depends on day and turn alone, so the joke stays the same from frame to frame.
    // Day 3 with turn 2 gives 5 % 5, the first one.
    g.text(jokes[(state.day + state.turn) % jokes.length]!, 400, 312, { align: 'center', size: 10, color: INK.quiet });
    regions.button(g, 'start', 'Я на месте', [325, 344, 150, 32], () => {
      this.ui.sfx('click');
      this.confirm();
    });
  }
  pointer(type: 'down' | 'up' | 'move', x: number, y: number, button: number): void {
    this.regions.pointer(this.ui.gfx, type, x, y, button);
    // When the pointer leaves the button nothing is highlighted any more; this puts the highlight
    // back so that the keyboard still has its target.
    this.regions.hot ??= 'start';
  }
  key(code: string): void {
    this.regions.walk(code);
  }
}

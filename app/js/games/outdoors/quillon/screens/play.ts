/*
 * Plays one level as a screen and shows what comes of it. enter builds a Game, so it must run
 * before anything else here; each update then hands the wanted moves to that game, takes away its
 * events and passes them one by one to hear, which feeds the renderer, the sound, the save and the
 * cat's remarks. While page is not 'none' the rules stand still, and draw lays the pause or the
 * keys over the scene. A won level is written to the save by win.
 */
import { fillBox } from '#lib/canvas.ts';
import { FISH } from '../levels/fish.ts';
import { levels } from '../levels/levels.ts';
import { Game } from '../rules/game.ts';
import { type GameEvent, START_LIVES } from '../rules/records.ts';
import { arrivals, climbing, lastLife, type Occasion, opening, remarks } from '../texts.ts';
import type { Action, Screen, UI } from '../ui.ts';
import { drawSprite } from '../view/renderer.ts';
import type { Walk } from '../walks.ts';
import { DIM } from './look.ts';
import { drawKeys, volumeButtons } from './panels.ts';

type Pen = CanvasRenderingContext2D;

/** One attempt at one level, from the door to the small door. */
export class Play implements Screen {
  game!: Game;
  private readonly ui: UI;
  private page: 'none' | 'pause' | 'keys' = 'none';
  private said = { text: '', left: 0 };
  /**
   * How often each occasion has spoken. One Play serves all visits and enter leaves this alone, so
   * the lines go on where they stopped and the first-time ones do not come again.
   */
  private readonly used = new Map<Occasion, number>();
  private isTold = false;
  /** Seconds on walls since the last jump from one; how to climb is told once. */
  private clinging: number | undefined = 0;
  constructor(ui: UI) {
    this.ui = ui;
  }

  get isRunning(): boolean {
    return this.page === 'none' && this.isOnTheWay;
  }
  private get isOnTheWay(): boolean {
    return ['play', 'dying'].includes(this.game.state);
  }
  get walk(): Walk | undefined {
    return this.isOnTheWay ? { level: this.game.def.id, ...this.game.kept } : undefined;
  }

  enter(id = 'fence', kept?: Walk): void {
    const { ui } = this;
    const def = levels.find((level) => level.id === id) ?? levels[0]!;
    this.game = new Game(def, { kept });
    this.page = 'none';
    this.isTold = false;
    ui.renderer!.show(this.game, ui.renderer!.skin);
    // Below zero the walk starts with the level's own opening line for 5 seconds; from 0 up, the
    // cat only remarks that he is back, and even that is dropped if he is still speaking.
    if (this.game.milk < 0) this.say(opening[def.id]!, 5);
    else this.remark('back');
    const isNight = def.theme === 'mountain' || def.theme === 'neon';
    ui.audio.play(isNight ? 'night' : 'day', def.scroll ? 1.18 : def.id.endsWith('van') ? 1.08 : 1);
  }

  private say(text: string, seconds = 3.4): void {
    this.said = { text, left: seconds };
  }
  /** Takes the next line for it; what he has just said stands a while, unless it was about something less urgent. */
  private remark(occasion: Occasion, isUrgent = false): void {
    // An ordinary line has 3.4 seconds, so a calm remark can replace it after 1.8. A dropped one
    // is not counted in used and will be the next to come.
    if (this.said.left > 1.6 && !isUrgent) return;
    const at = this.used.get(occasion) ?? 0;
    const lines: readonly string[] = remarks[occasion];
    this.say(lines[at % lines.length]!);
    this.used.set(occasion, at + 1);
  }

  update(dt: number): void {
    const { ui, game, said } = this;
    // Counted before the page is looked at, so that speech fades during a pause too.
    said.left = Math.max(0, said.left - dt);
    if (this.page !== 'none') return;
    const { input } = ui;
    const [left, right, down] = [input.wants('left'), input.wants('right'), input.wants('down')];
    const [jump, dash] = [input.wants('jump'), input.wants('dash')];
    game.update(dt, { left, right, up: false, down, jump, dash });
    ui.walks.bookmark.step(dt);
    ui.renderer!.update(dt);
    const { events } = game;
    // A new array, so that each event is heard once; without it the next frame would repeat them.
    game.events = [];
    for (const event of events) this.hear(event);
    this.teachClimbing(dt);
    // True in the one frame in which idle passes a multiple of 14: with dt 0.02, 14.01 leaves
    // 0.01. The first test shuts out the moments just after 0, where the remainder is small as
    // well.
    if (game.player.idle > 6 && game.player.idle % 14 < dt) this.remark('idle');
    if (game.state === 'won' && !this.isTold) this.win();
  }
  private teachClimbing(dt: number): void {
    // Time on walls adds up over several touches; a jump from a wall sets it back to 0 in hear. At
    // 0.7 seconds the lesson comes, and undefined then shuts it off for good.
    if (this.clinging === undefined || this.game.player.wall === 0) return;
    this.clinging += dt;
    if (this.clinging < 0.7) return;
    this.clinging = undefined;
    this.say(climbing, 7);
  }
  private hear(event: GameEvent): void {
    const { ui } = this;
    const { type, who, why = '' } = event;
    if (type === 'walljump' && this.clinging !== undefined) this.clinging = 0;
    ui.renderer!.hear(event);
    ui.audio.sfxPlay(type);
    const { fish } = this.game.def;
    // It swims at home at once, whatever becomes of the nine lives.
    if (type === 'fish' && fish) ui.keep({ fish: [...new Set([...ui.save.fish, fish])] });
    if (type === 'milk') ui.walks.bookmark.keep();
    if (type === 'over') ui.walks.finish();
    // The chain speaks at most one remark per event. Milk cuts in like a hurt does; a spring is
    // remarked once, barking twice, and a hurt only if its cause has lines in remarks.
    if (type === 'milk' || type === 'fish' || type === 'secret') this.remark(type, type === 'milk');
    else if (type === 'bounce' && who === 'spring' && !this.used.has('bounce')) this.remark('bounce');
    else if (type === 'bark' && (this.used.get('bark') ?? 0) < 2) this.remark('bark');
    else if (type === 'kill' && who === 'van') this.remark('beaten');
    else if (['hurt', 'die', 'drown', 'over'].includes(type) && why in remarks) this.remark(why as Occasion, true);
  }

  private win(): void {
    const { ui, game } = this;
    const { id } = game.def;
    const { won, coins } = ui.save;
    this.isTold = true;
    // Coins only grow: a best of 12 stays 12 after a walk with 9. The last level has no next one,
    // so at stays on it.
    const isKept = ui.keep({
      won: [...new Set([...won, id])],
      coins: { ...coins, [id]: Math.max(coins[id] ?? 0, game.coins) },
      at: levels[levels.findIndex((level) => level.id === id) + 1]?.id ?? id,
    });
    if (isKept) ui.walks.finish();
  }

  // ── Keys that are not for paws ──

  action(name: Action): void {
    if (name !== 'back') return;
    if (['over', 'won'].includes(this.game.state)) this.ui.go('map');
    else this.turn(this.page === 'none' ? 'pause' : 'none');
  }
  private toMap(): void {
    // Before go, because ui.walk answers undefined as soon as another screen has the name.
    this.ui.walks.bookmark.keep();
    this.ui.go('map');
  }
  help(code: string): void {
    if (['over', 'won'].includes(this.game.state)) return;
    // F1 over the pause changes to the keys; otherwise a press with any page open closes it, so P
    // on the keys page returns to the game.
    const page = code === 'F1' ? 'keys' : 'pause';
    this.turn(this.page === 'none' || (page === 'keys' && this.page === 'pause') ? page : 'none');
  }
  private turn(page: Play['page']): void {
    this.page = page;
    this.ui.input.release();
    this.ui.forgetPointer();
  }

  // ── What is seen ──

  pixel(): void {
    this.ui.renderer!.draw(this.ui.t);
  }

  draw(pen: Pen): void {
    const { ui, game, said } = this;
    this.drawCounts(pen);
    if (said.left > 0) {
      const lines = ui.wrap(said.text, 250);
      // Fades over the last half second: 0.25 left gives 0.5. It must go back to 1 below, or all
      // that follows is drawn pale.
      pen.globalAlpha = Math.min(1, said.left * 2);
      const high = 8 + lines.length * 11;
      ui.panel(pen, 30, 234 - high, 260, high, { edge: '#5a4a80', inner: false });
      lines.forEach(
        (line, at) => void ui.text(pen, line, 160, 239 - high + at * 11, { align: 'center', color: '#fff0d0' }),
      );
      pen.globalAlpha = 1;
    }
    if (this.page === 'keys') {
      drawKeys(ui, pen, 60);
      ui.button(110, 170, 100, 'Дальше', () => this.turn('none'), true);
    } else if (this.page === 'pause') this.drawPause(pen);
    else if (game.state === 'over' && game.stateT > 0.9) this.drawOver(pen);
    else if (game.state === 'won' && game.stateT > 1) this.drawWon(pen);
  }

  private drawCounts(pen: Pen): void {
    const { ui, game } = this;
    const face = ui.S!.cats[ui.renderer!.skin].down[0]!;
    pen.drawImage(face, 4, 5, 12, 9, 5, 4, 12, 9);
    ui.text(pen, `×${game.lives}`, 20, 5);
    pen.drawImage(ui.S!.coins[0]!, 44, 0);
    ui.text(pen, `${game.coins}/${game.coinsTotal}`, 62, 5);
    if (!game.hasFish) return;
    // Two frames lie side by side for each fish, so the fish at 3 starts at picture 6. Without the
    // animation there may be none, hence the test below.
    const picture = ui.S!.fish[FISH.findIndex(({ id }) => id === game.def.fish) * 2];
    pen.globalAlpha = game.fish ? 1 : 0.3;
    if (picture) pen.drawImage(picture, 292, 1);
    pen.globalAlpha = 1;
  }

  private drawPause(pen: Pen): void {
    const { ui, game } = this;
    ui.panel(pen, 80, 44, 160, 146);
    ui.text(pen, 'Кот прилёг', 160, 52, { align: 'center', color: '#ffd08a' });
    ui.button(95, 68, 130, 'Дальше', () => this.turn('none'), true);
    ui.button(95, 87, 130, 'Сначала', () => ui.walks.begin(game.def.id));
    ui.button(95, 106, 130, 'Что умеют лапы', () => this.turn('keys'));
    volumeButtons(ui, 95, 125, 130);
    ui.button(95, 163, 130, 'На карту', () => this.toMap());
  }
  private drawOver(pen: Pen): void {
    const { ui, game } = this;
    ui.panel(pen, 50, 70, 220, 84);
    lastLife.forEach(
      (line, at) => void ui.text(pen, line, 160, 80 + at * 13, { align: 'center', color: at ? DIM : '#ffffff' }),
    );
    ui.button(62, 118, 94, 'Снова', () => ui.walks.begin(game.def.id), true);
    ui.button(164, 118, 94, 'На карту', () => ui.go('map'));
  }
  private drawWon(pen: Pen): void {
    const { ui, game } = this;
    const { def, coins, coinsTotal, lives } = game;
    const at = levels.indexOf(def);
    const isLast = at === levels.length - 1;
    ui.panel(pen, 50, 52, 220, 124);
    ui.text(pen, isLast ? 'Дверь моя. Кресло за ней.' : arrivals[at % arrivals.length]!, 160, 60, {
      align: 'center',
      color: '#ffd08a',
    });
    ui.text(pen, `Монет ${coins} из ${coinsTotal}`, 160, 80, { align: 'center' });
    ui.text(pen, lives === START_LIVES ? 'Все девять жизней целы' : `Жизней осталось ${lives}`, 160, 93, {
      align: 'center',
    });
    const fish = FISH.find(({ id }) => id === def.fish);
    if (fish) {
      // A fish caught on this walk is already in the save, because hear wrote it at once; so it is
      // blue like one from earlier walks, and only game.fish tells the two apart.
      const isHome = ui.save.fish.includes(fish.id);
      const news = isHome ? `${fish.name} уже дома` : 'Рыба осталась где-то здесь';
      ui.text(pen, game.fish ? `${fish.name} едет в аквариум` : news, 160, 106, {
        align: 'center',
        color: isHome ? '#41f2ff' : DIM,
      });
      const picture = ui.S!.fish[FISH.indexOf(fish) * 2 + (Math.floor(ui.t * 4) % 2)];
      if (picture && game.fish) drawSprite(pen, picture, 160, 134);
    }
    fillBox(pen, '#5a4a80', 60, 138, 200, 1);
    if (isLast) {
      ui.button(62, 148, 94, 'В кресло', () => ui.go('home'), true);
      ui.button(164, 148, 94, 'На карту', () => ui.go('map'));
      return;
    }
    ui.button(62, 148, 94, 'Дальше', () => ui.walks.enter(levels[at + 1]!.id), true);
    ui.button(164, 148, 94, 'На карту', () => ui.go('map'));
  }
}

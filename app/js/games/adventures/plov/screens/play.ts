// One working day: seat them, feed them, be thanked.
import { Pops } from '#kits/games/pops.ts';
import type { Screen } from '#kits/games/screens.ts';
import { clamp } from '#lib/numbers.ts';
import { Game, placeOf, type Target } from '../rules/game.ts';
import type { GameEvent, Group, ItemId, Level, Point, Result, Table } from '../rules/records.ts';
import { LEVELS } from '../tables/levels.ts';
import { QUEUE, TAKEAWAY, W } from '../tables/room.ts';
import { money, TUNE } from '../tables/tune.ts';
import { heart as drawHeart, ell, rrect, star } from '../view/art.ts';
import { coinDisc, food, glyph, STATION_ICON } from '../view/icons.ts';
import { INK, type Pen } from '../view/ornament.ts';
import { COOK, drawPerson, personOf } from '../view/people.ts';
import { bubble, buildBackground, drawStation, drawTable, groove } from '../view/scene.ts';
import { drawCard, drawIntro, drawPause, drawResult, veil } from './day-cards.ts';
import { drawHelp } from './menus.ts';
import type { UI } from './ui.ts';
import { BROWN, drawDesk, FONT, label, well } from './widgets.ts';

/** Sums rise from the feet: what people say and want stands over their heads. */
const underWords = 44;
/**
 * Indexed by party size less one, so it serves parties of one to six; the forms are declined to
 * fit the question drawHud asks.
 */
const partyOf = ['одного', 'двоих', 'троих', 'четверых', 'пятерых', 'шестерых'];
/**
 * The money disc in the HUD is drawn here and flying coins end here, so moving this one point
 * keeps both together.
 */
const MONEY_AT = { x: 44, y: 566 };
/**
 * Steps as x and y, with y growing downwards. Held keys are summed in steer, so opposite keys
 * cancel out.
 */
const moves: Readonly<Record<string, readonly [number, number]>> = {
  KeyW: [0, -1],
  KeyS: [0, 1],
  KeyA: [-1, 0],
  KeyD: [1, 0],
  ArrowUp: [0, -1],
  ArrowDown: [0, 1],
  ArrowLeft: [-1, 0],
  ArrowRight: [1, 0],
};

/**
 * A coin flies in two legs: a free toss from the guest, then a pull towards MONEY_AT. The place
 * and speed fields change in animate.
 */
interface Coin extends Point {
  /**
   * Seconds since the toss; a negative value is a delay still to run.
   */
  t: number;
  vx: number;
  vy: number;
  /**
   * The last point of the toss, kept as the fixed start of the second leg.
   */
  px: number;
  py: number;
}

/**
 * One object serves day after day: enter builds a fresh game in 'intro', start moves it to 'play',
 * and the game's 'end' event takes it to 'done' through finish. Input goes into the game, and what
 * comes of it returns as events, which handle turns into sounds, floating text and coins.
 */
export class PlayScreen implements Screen<{ day: number }> {
  readonly ui: UI;
  day = 1;
  level: Level = LEVELS[0]!;
  /**
   * Fills the field until enter builds the real game, so no reader has to allow for a missing one.
   */
  game: Game = new Game({ level: LEVELS[0]!, seed: 1 });
  bg: HTMLCanvasElement | undefined;
  phase: 'intro' | 'play' | 'done' = 'intro';
  paused = false;
  /** How to play lies over the day. */
  isHelping = false;
  /**
   * An id and not the group itself: selectedGroup looks it up in the queue each time, so a group
   * that has left the queue is no longer found.
   */
  selected: number | undefined;
  /**
   * Where the press on a queueing group began; release measures the distance from here.
   */
  drag: Point | undefined;
  hover: Target | undefined;
  coins: Coin[] = [];
  readonly pops = new Pops({ font: `bold {size}px ${FONT}` });
  introItems: ItemId[] = [];
  private nopeText = '';
  private nopeT = 0;
  /**
   * The sum the counter shows, which runs after game.money in update.
   */
  private shownMoney = 0;
  private doneT = 0;
  private readonly held = new Set<string>();
  /**
   * The music step now playing. No step is -1, so the first call of playMusic in a day sets one.
   */
  private busy = -1;

  constructor(ui: UI) {
    this.ui = ui;
  }

  enter({ day }: { day: number }): void {
    const { save } = this.ui;
    const record = this.ui.dayRecord(day);
    this.day = day;
    // Days count from 1, the list from 0.
    this.level = LEVELS[day - 1]!;
    // The seed mixes day and earlier plays: day 3 after two plays gives 3000 + 14 + 1 = 3015.
    // Plays are counted in start, so leaving at the intro and coming back gives the same seed
    // again.
    this.game = new Game({
      level: this.level,
      seed: day * 1000 + 7 * (record?.plays ?? 0) + 1,
      upgrades: save.up,
      relaxed: save.relaxed,
      skipTutorial: (record?.best ?? 0) > 0,
      noTips: !save.hints,
    });
    // Built from the new game, so it has to follow it; likewise newItems below reads the day and
    // level set above.
    this.bg = buildBackground(this.game);
    this.introItems = this.newItems();
    // Everything left from the day before is cleared here. A new field that belongs to a single
    // day needs its reset here too.
    Object.assign(this, {
      phase: 'intro',
      paused: false,
      isHelping: false,
      selected: undefined,
      drag: undefined,
      hover: undefined,
      coins: [],
      shownMoney: 0,
      doneT: 0,
      busy: -1,
      nopeT: 0,
    });
    this.pops.list = [];
    this.held.clear();
  }
  /**
   * With the phase at 'done' a late click or key no longer reaches the game.
   */
  leave(): void {
    this.phase = 'done';
    this.bg = undefined;
  }

  /** What is on the menu for the first time. */
  newItems(): ItemId[] {
    // Menus of all earlier days together; on day 1 the slice is empty, so the whole menu counts as
    // new.
    const before = LEVELS.slice(0, this.day - 1).flatMap(({ menu }) => menu);
    return this.level.menu.filter((item) => !before.includes(item));
  }

  /**
   * Called from the intro card. The play is counted and saved at the start, so a day given up
   * halfway counts as well.
   */
  start(): void {
    const { ui, day } = this;
    this.phase = 'play';
    ui.audio.music('day');
    ui.audio.play('start');
    // A first play has no record yet. Writing one here is what lets finish rely on finding it.
    const record = ui.dayRecord(day) ?? { best: 0, stars: 0, plays: 0, failed: 0 };
    ui.save.days[day] = { ...record, plays: record.plays + 1 };
    ui.persist();
  }

  get selectedGroup(): Group | undefined {
    return this.game.queue.find(({ id }) => id === this.selected);
  }
  /**
   * Any of the three holds the day's clock. Help is not tested, because it is opened with the
   * pause already on.
   */
  private get isWaiting(): boolean {
    return this.paused || this.ui.boxes.open !== undefined || this.game.modal !== undefined;
  }

  // ── A frame ──

  update(dt: number): void {
    // Runs on while the day is held, so a refusal still fades behind a pause.
    this.nopeT = Math.max(0, this.nopeT - dt);
    // Copied every frame, so switching the relaxed mode takes effect in the middle of a day.
    this.game.relaxed = this.ui.save.relaxed;
    if (this.phase === 'play' && !this.isWaiting) {
      // A long frame counts as a tenth of a second at most, so a stall doesn't make the day leap
      // forward.
      this.steer(Math.min(0.1, dt));
      this.game.update(Math.min(0.1, dt));
      // The game may have taken the group out of the queue in this step; its id must not linger as
      // a selection.
      if (this.selected !== undefined && !this.selectedGroup) this.selected = undefined;
      this.playMusic();
    }
    // Outside the condition above, so events raised by a click or by closing a card are dealt with
    // even when the day stands still.
    this.handle(this.game.drain());
    this.animate(dt);
    // The counter moves by at most 900 a second, up or down: a frame of 0.02 s allows 18. The
    // clamp on the remaining gap makes it stop exactly on the sum.
    this.shownMoney += clamp(this.game.money - this.shownMoney, -dt * 900, dt * 900);
    if (this.phase === 'done') this.doneT += dt;
  }
  private playMusic(): void {
    // Groups against places, with a floor of 3. With four tables the divisor is 6: three groups
    // give 0.5 and the middle track, six give 1 and the busiest.
    const full = this.game.groups.length / Math.max(3, this.game.tables.length + 2);
    const busy = full > 0.85 ? 2 : full > 0.45 ? 1 : 0;
    // The track is asked for only when the step changes, not on every frame.
    if (busy === this.busy) return;
    this.busy = busy;
    this.ui.audio.music((['day', 'day1', 'day2'] as const)[busy]!);
  }

  /** Keys lead the cook by hand; he goes where nothing stands. */
  private steer(dt: number): void {
    const { hero, grid } = this.game;
    // Hand steering gives way to a job: while the cook works or has a current one, held keys do
    // nothing.
    if (hero.busy || hero.cur || this.held.size === 0) return;
    let [dx, dy] = [0, 0];
    for (const key of this.held) {
      dx += moves[key]![0];
      dy += moves[key]![1];
    }
    // Dividing by the length keeps diagonals from being faster: right and up together give about
    // 0.71 each way.
    const length = Math.hypot(dx, dy);
    if (length === 0) return;
    // As far as he gets in this frame, however long it is.
    const reach = Math.max(7, 270 * dt);
    const at = (x: number, y: number): Point => ({
      x: hero.x + (x / length) * reach,
      y: hero.y + (y / length) * reach,
    });
    // The full direction is tried first, then its sideways and its upright part, which lets him
    // slide along an obstacle. The second test throws out a part that is zero, since his own spot
    // would otherwise win and hold him still.
    const goal = [at(dx, dy), at(dx, 0), at(0, dy)].find(
      (point) => grid.isFree(point) && (point.x !== hero.x || point.y !== hero.y),
    );
    if (goal) {
      // The path lives for this one step and is emptied afterwards, so he stops when the keys are
      // let go. That is why drawHero looks at the held keys too.
      hero.path = [goal];
      this.game.stepAlong(hero, this.game.up.galoshes ? 262 : 205, dt);
      hero.path = [];
    }
  }

  /**
   * The one place where game events become sound and picture; update, clicks and keys all pass
   * what they drain through here.
   */
  handle(events: readonly GameEvent[]): void {
    for (const event of events) {
      if (event.kind === 'sound') this.ui.audio.play(event.id);
      else if (event.kind === 'refused') [this.nopeText, this.nopeT] = [event.text, 1.8];
      else if (event.kind === 'text')
        this.pops.text(event.text, event.x, event.y + underWords, {
          colour: event.colour === 'red' ? '#ff5a40' : '#ffd23a',
          size: 14,
        });
      else if (event.kind === 'combo')
        this.pops.text(`Подряд ×${event.n}  +${money(event.bonus)}`, event.x, event.y + underWords - 16, {
          colour: '#8af0a0',
          size: 13,
        });
      else if (event.kind === 'angry') this.pops.puff(event.x, event.y, 10, { colour: '#c83a28', size: 4 });
      else if (event.kind === 'paid') this.throwCoins(event.x, event.y, event.money);
      else if (event.kind === 'end') this.finish(event.result);
    }
  }
  private throwCoins(x: number, y: number, paid: number): void {
    this.pops.text(`+${money(paid)}`, x, y + underWords, { colour: '#ffe9a0', size: 15 });
    // More money throws more coins: 150 gives 4, and from 480 on it stays at 10. Each starts 0.05
    // s after the one before.
    const count = Math.min(10, 2 + Math.floor(paid / 60));
    for (let coin = 0; coin < count; coin++)
      this.coins.push({
        x,
        y,
        t: -coin * 0.05,
        vx: (Math.random() - 0.5) * 120,
        vy: -60 - Math.random() * 80,
        px: x,
        py: y,
      });
  }

  animate(dt: number): void {
    this.pops.step(dt);
    // Coins are moved even when the day is paused, since they are decoration and the money is
    // already counted.
    for (const coin of this.coins) {
      coin.t += dt;
      if (coin.t < 0) continue;
      // For the first 0.35 s the coin is tossed up and falls back, and px and py follow it. They
      // stop changing when this branch ends, so the next leg starts without a jump.
      if (coin.t < 0.35) {
        coin.x += coin.vx * dt;
        coin.y += coin.vy * dt;
        coin.vy += 260 * dt;
        Object.assign(coin, { px: coin.x, py: coin.y });
        continue;
      }
      // Runs from 0 to 1 in 0.45 s. The square makes a slow start: at 0.5 the coin has done a
      // quarter of the way. The sine lifts it by up to 40 and is zero at both ends.
      const k = Math.min(1, (coin.t - 0.35) / 0.45);
      coin.x = coin.px + (MONEY_AT.x - coin.px) * k * k;
      coin.y = coin.py + (MONEY_AT.y - coin.py) * k * k - 40 * Math.sin(k * Math.PI);
    }
    // 0.8 is the sum of both legs, 0.35 and 0.45; change one and this must follow.
    const flying = this.coins.filter(({ t }) => t < 0.8);
    // One tick per frame, however many coins land in it.
    if (flying.length < this.coins.length) this.ui.audio.play('tick');
    this.coins = flying;
  }

  private finish(result: Result): void {
    const { ui, day } = this;
    const record = ui.dayRecord(day)!;
    // Best sum and stars never go down. The failures are a run: one passed day sets them back to
    // 0.
    ui.save.days[day] = {
      ...record,
      best: Math.max(record.best, result.money),
      stars: Math.max(record.stars, result.stars),
      failed: result.passed ? 0 : record.failed + 1,
    };
    // Only what exceeds the old best is paid into the purse, so replaying a day can't earn the
    // same money twice: 620 after a best of 500 adds 120, and 450 adds nothing. The record read
    // above still holds the old best.
    ui.save.purse += Math.max(0, result.money - Math.max(0, record.best));
    ui.persist();
    this.phase = 'done';
    ui.audio.play(result.passed ? 'star' : 'angry');
    ui.audio.music('menu');
    // Offered from the second failure in a row, and not when the relaxed mode is on already.
    if (!result.passed && record.failed + 1 >= 2 && !ui.save.relaxed)
      ui.boxes.ask({
        title: 'Спокойный режим?',
        lines: ['Гости будут ждать дольше. Звёзды останутся звёздами.'],
        buttons: [{ name: 'Включить', act: () => ui.change({ relaxed: true }) }, { name: 'Не надо' }],
        enter: 0,
        escape: 1,
      });
  }

  // ── Pointer and keys ──

  cursor(): boolean {
    // While the day is held, only the thing an open card points at still counts as clickable.
    return this.phase === 'play' && this.hover !== undefined && (!this.isWaiting || this.isShown(this.hover));
  }
  move(x: number, y: number): void {
    this.ui.move(x, y);
    // Below 534 lies the HUD, where there is nothing of the room to point at.
    this.hover = y < 534 ? this.game.targetAt(x, y) : undefined;
  }
  click(x: number, y: number, button: number): void {
    // The interface gets the click first, so a button over the room doesn't also send the cook
    // somewhere.
    if (this.ui.click(x, y, button) || this.phase !== 'play' || button !== 0 || y > 534) return;
    const target = this.game.targetAt(x, y);
    // Whoever does what the card tells has read it.
    if (this.isShown(target)) this.game.ack();
    // Tested after the acknowledgement, so one click can close the card and also do what it asked
    // for.
    if (this.isWaiting) return;
    this.hover = target;
    if (target?.kind === 'queue') {
      this.select(target.group!.id);
      this.drag = { x, y };
    } else if (target?.kind === 'table' && this.selectedGroup) this.seatAt(target.id);
    else if (target) this.game.click(target.id);
    else {
      this.selected = undefined;
      // The id carries the place itself, such as floor:412,300. jobIcon knows it by its prefix and
      // targetAnchor reads the numbers back.
      this.game.click(`floor:${Math.round(x)},${Math.round(y)}`);
    }
    // Drained at once, so the answer to a click doesn't wait for the next update.
    this.handle(this.game.drain());
  }
  /** The open card points at it. */
  private isShown(target: Target | undefined): boolean {
    const { modal, tab } = this.game;
    // A pause or an open box covers the card, so a click then must not acknowledge it.
    if (!target || !modal?.arrow || this.paused || this.ui.boxes.open) return false;
    const { arrow } = modal;
    // Any table with guests will do here, though the arrow drawn by targetAnchor points at the
    // first one found.
    if (arrow === 'guests') return tab[target.id]?.group !== undefined;
    if (arrow === 'dirty') return tab[target.id]?.dirty === true;
    // The arrow is either an exact id or a word for a kind of target. Any other word finds no kind
    // and so matches nothing.
    return target.id === arrow || target.kind === { queue: 'queue', takeaway: 'courier' }[arrow];
  }
  private select(id: number): void {
    this.selected = id;
    // Must come after the id is set, because the getter looks the group up by it.
    this.game.selected = this.selectedGroup;
    this.ui.audio.play('seat');
  }
  private seatAt(table: string): void {
    // The selection is dropped only when seating succeeds, so after a refusal another table can be
    // tried straight away.
    if (this.selected !== undefined && this.game.seat(this.selected, table)) this.selected = undefined;
    this.handle(this.game.drain());
  }
  /** The end of a drag. */
  release({ x, y }: Point): void {
    const { drag } = this;
    // Cleared before any of the returns, so every release ends the drag.
    this.drag = undefined;
    // Under 8 pixels it was a click: a slip of 5 by 5 is about 7.1. The group then stays selected
    // and can be seated by a second click.
    if (!drag || this.phase !== 'play' || Math.hypot(x - drag.x, y - drag.y) < 8) return;
    const target = this.game.targetAt(x, y);
    if (target?.kind === 'table' && this.selected !== undefined) this.seatAt(target.id);
  }

  keyAct(): void {
    const { game } = this;
    const focus = game.focus();
    // With a group selected and a table in focus, the key seats them. In all other cases the game
    // decides, and may hand back a queueing group to select.
    if (focus && this.selectedGroup && game.tab[focus]) {
      this.seatAt(focus);
      return;
    }
    const { select } = game.interact();
    if (select !== undefined) this.select(select);
    this.handle(game.drain());
  }

  /**
   * Returns true when the key was used. Outside the running day the interface is asked first, and
   * the day's own keys stay dead.
   */
  key(code: string, event?: Event): boolean {
    const { ui, game } = this;
    if (ui.boxes.open || this.phase !== 'play' || this.paused) {
      if (ui.key(code, event)) return true;
      // Help is tested before the pause because both flags are set while it is open.
      if (this.isHelping && (code === 'Escape' || code === 'F1')) this.closeHelp();
      else if (code === 'Escape' && this.paused) this.paused = false;
      else if (code === 'Escape') ui.screens.go('days');
      else if (code === 'F1') ui.screens.go('help');
      return code === 'Escape' || code === 'F1';
    }
    // An open card swallows every key and only these four close it, so a movement key pressed now
    // is not taken as held.
    if (game.modal) {
      if (['Enter', 'Space', 'Escape', 'NumpadEnter'].includes(code)) game.ack();
      return true;
    }
    if (code in moves) this.held.add(code);
    else if (code === 'Space' || code === 'Enter') {
      // A key kept down repeats; only the first press acts.
      if (!(event as KeyboardEvent | undefined)?.repeat) this.keyAct();
    } else if (code === 'Tab') this.nextGroup();
    else if (code === 'F1') {
      // The pause is needed with the flag, as isWaiting doesn't look at isHelping.
      this.pause();
      this.isHelping = true;
    } else if (code === 'Escape' || code === 'KeyP') this.pause();
    else return false;
    return true;
  }
  /**
   * Goes straight back to the running day, not to the pause card.
   */
  private closeHelp(): void {
    this.isHelping = false;
    this.paused = false;
  }
  private nextGroup(): void {
    const { queue } = this.game;
    if (!queue.length) return;
    // With nothing selected this is -1, so the step below lands on the first group; after the last
    // it wraps round to 0.
    const at = queue.findIndex(({ id }) => id === this.selected);
    this.select(queue[(at + 1) % queue.length]!.id);
  }
  keyup(code: string): void {
    this.held.delete(code);
  }
  /** Another window is in front: nothing stays pressed. */
  letGo(): void {
    // The key's release may go to the other window. Without this the cook would keep walking.
    this.held.clear();
    this.drag = undefined;
  }
  pause(): void {
    if (this.phase !== 'play') return;
    this.paused = true;
    this.letGo();
  }

  // ── The picture ──

  draw(pen: Pen): void {
    // The order is the layering. Darkness and rain lie over people but under wants and words,
    // which stay readable; coins come after the HUD because they land on it.
    const { game, ui } = this;
    const { t } = ui;
    drawDesk(pen, t);
    if (this.bg) pen.drawImage(this.bg, 0, 0, W, 540);
    for (const station of game.stations) drawStation(pen, station, game.t);
    this.drawHover(pen, t);
    this.drawEntities(pen, game.t);
    if (this.level.look === 'dark') darken(pen, game.tables, t);
    if (this.level.look === 'rain') rain(pen, t);
    for (const group of game.groups) this.drawWants(pen, group);
    for (const group of game.groups) this.drawLine(pen, group);
    this.pops.draw(pen);
    this.drawHud(pen, t);
    for (const { x, y, t: age } of this.coins) if (age >= 0) coinDisc(pen, x, y, 6);
    if (this.nopeT > 0) {
      // Full strength until the last half second, then fading: with 0.25 s left it is at half.
      pen.globalAlpha = Math.min(1, this.nopeT * 2);
      label(pen, this.nopeText, W / 2, 500, { size: 14, color: '#fff', outline: '#8a1a10', ow: 5 });
      pen.globalAlpha = 1;
    }
    if (game.modal && this.phase === 'play') {
      const { arrow } = game.modal;
      drawCard(pen, ui, game, arrow ? this.targetAnchor(arrow) : undefined);
    }
    // Only one of these covers the room. Help must stand before the pause, which is also true
    // while help is open.
    if (this.phase === 'intro') drawIntro(pen, ui, this, () => this.start());
    else if (this.phase === 'done' && game.result) drawResult(pen, ui, this.day, game.result, this.doneT);
    else if (this.isHelping) {
      veil(pen, ui);
      drawHelp(pen);
      this.ui.button(320, 474, 160, 36, 'Дальше', () => this.closeHelp(), { isMain: true, color: '#b8321e' });
    } else if (this.paused)
      drawPause(pen, ui, this.day, () => {
        this.paused = false;
      });
  }

  private drawHover(pen: Pen, t: number): void {
    if (this.phase !== 'play') return;
    const focus = this.game.focus();
    // The pointer comes first; without it the cook's own focus is marked, in a fainter colour.
    const under = this.hover ?? this.game.targets().find(({ id }) => id === focus);
    if (under) this.brackets(pen, under.rect, this.hover ? '#ffe9a0' : 'rgba(255,255,255,0.7)', t);
    const group = this.selectedGroup;
    if (!group) return;
    const target = this.game.targets().find(({ id }) => id === `q${group.id}`);
    if (target) this.brackets(pen, target.rect, '#8af0a0', t);
  }
  brackets(pen: Pen, { x, y, w, h }: Target['rect'], colour: string, t: number): void {
    const pad = 3 + 1.4 * Math.sin(6 * t);
    // A third of the side at most, so on small targets the arms don't meet: a width of 30 gives
    // 10.
    const arm = Math.min(13, w / 3, h / 3);
    const path = () => {
      pen.beginPath();
      for (const [cx, cy, sx, sy] of [
        [x - pad, y - pad, 1, 1],
        [x + w + pad, y - pad, -1, 1],
        [x - pad, y + h + pad, 1, -1],
        [x + w + pad, y + h + pad, -1, -1],
      ] as const) {
        pen.moveTo(cx + arm * sx, cy);
        pen.lineTo(cx, cy);
        pen.lineTo(cx, cy + arm * sy);
      }
      pen.stroke();
    };
    pen.lineCap = 'round';
    pen.lineJoin = 'round';
    // The same corners are stroked twice, wide and dark and then narrow in colour, which leaves a
    // dark rim on any background.
    for (const [width, ink] of [
      [4.6, 'rgba(24,10,2,0.8)'],
      [2.4, colour],
    ] as const) {
      pen.lineWidth = width;
      pen.strokeStyle = ink;
      path();
    }
  }

  drawEntities(pen: Pen, t: number): void {
    const { game } = this;
    const chosen = this.selectedGroup;
    // Three answers: undefined when nobody is being seated, otherwise whether the table is empty,
    // clean and large enough.
    const fits = (table: Table) => (chosen ? !table.group && !table.dirty && table.cap >= chosen.size : undefined);
    const entries = [
      ...game.tables.map((table) => ({
        y: table.y + (table.kind === 'small' ? 12 : 6),
        draw: () => drawTable(pen, table, game, fits(table)),
      })),
      ...game.groups.flatMap((group) =>
        group.members.map((member, at) => ({ y: member.y, draw: () => this.drawGuest(pen, group, at, t) })),
      ),
      { y: game.hero.y + 0.5, draw: () => this.drawHero(pen, t) },
    ];
    // Whoever stands lower in the room is drawn later and covers those behind. The half pixel on
    // the cook puts him in front when level with a guest.
    entries.sort((one, other) => one.y - other.y);
    for (const entry of entries) entry.draw();
  }
  private drawGuest(pen: Pen, group: Group, at: number, t: number): void {
    const { x, y, dir, pose, path } = group.members[at]!;
    const isWalking = path.length > 0;
    // Eating switches between two faces; the shift by place keeps the party from chewing in step.
    const expr = group.state === 'eat' ? (Math.sin(t * 5 + at * 2) > 0 ? 'eat' : 'happy') : group.mood;
    drawPerson(pen, personOf(group, at), x, y, {
      dir,
      act: isWalking ? 'walk' : pose,
      frame: isWalking ? Math.floor(t * 8 + at) % 4 : 0,
      expr,
    });
    // The star and the mood signs belong to the group, so only its first member carries them.
    if (at > 0) return;
    if (group.vip) star(pen, x, y - 74, 8, '#ffd23a');
    if (group.mood === 'impatient') glyph(pen, 'sweat', x + 15, y - 58, 12);
    else if (group.mood === 'angry') glyph(pen, 'anger', x + 14, y - 62, 14);
  }
  private drawHero(pen: Pen, t: number): void {
    const { x, y, dir, busy, path, hands } = this.game.hero;
    const isWalking = path.length > 0 || this.held.size > 0;
    const act = busy ? busy.anim : isWalking ? 'walk' : 'stand';
    const holds = hands.filter(Boolean).length;
    drawPerson(pen, COOK, x, y, { dir, act, frame: Math.floor(t * (busy ? 6 : 10)) % 4, expr: 'ok', holds });
    const held = hands.filter((item): item is ItemId => item !== undefined);
    const side = dir === 'left' ? -1 : 1;
    // Counts carried things and not hands, so a single item takes the first position whichever
    // hand holds it.
    for (const [at, item] of held.entries()) {
      const aside = dir === 'left' || dir === 'right' ? side * (11 + at * 7) : at ? -12 : 12;
      // Seen from behind, his body hides what he carries.
      if (dir !== 'up') food(pen, item, x + aside, y - 33 - at * 2, 18);
    }
    if (!busy) return;
    const done = busy.t / busy.dur;
    rrect(pen, x - 16, y - 74, 32, 5, 2.5, 'rgba(30,14,4,0.8)');
    rrect(pen, x - 15, y - 73, 30 * done, 3, 1.5, '#8af0a0');
  }

  /** What somebody waits for stands in a bubble, with the hearts below it. */
  private drawWants(pen: Pen, group: Group): void {
    const { state, courier, table, patience } = group;
    // Seated guests have the bubble of their table, the rest one above the place they stand.
    const at = table ? this.game.tab[table]!.bubble : { x: placeOf(group).x, y: placeOf(group).y - 22 };
    // A group in 'toTake' gets its mark only after its first member has stopped walking.
    if (state === 'waitOrder' || (state === 'toTake' && group.members[0]!.path.length === 0)) {
      bubble(pen, at.x, at.y, 26, 20);
      label(pen, '!', at.x, at.y - 9, { size: 16, color: '#c8321e' });
    } else if (state === 'waitFood') {
      const { need } = group.order!;
      // Equal dishes share one picture with a number: two soups and a salad make two entries and a
      // bubble 56 wide.
      const counts = [...new Set(need)].map((item) => [item, need.filter((one) => one === item).length] as const);
      const w = counts.length * 25 + 6;
      // The gold rim lasts as long as the game clock hasn't passed fastUntil.
      const isFast = this.game.t <= group.fastUntil;
      bubble(pen, at.x, at.y, w, 24, '#fff8e4', isFast ? '#d89010' : '#4a2a12');
      for (const [place, [item, count]] of counts.entries()) {
        const x = at.x - w / 2 + 15 + place * 25;
        food(pen, item, x, at.y - 12, 19);
        if (count > 1) label(pen, String(count), x + 9, at.y - 5, { size: 10, outline: '#3a1808', ow: 3 });
      }
    } else if (state === 'waitPay') {
      bubble(pen, at.x, at.y, 26, 22);
      coinDisc(pen, at.x, at.y - 11, 8);
    }
    const isWaiting =
      ['queue', 'arrive', 'waitOrder', 'waitFood', 'waitPay'].includes(state) || (courier && state === 'toTake');
    if (isWaiting) this.hearts(pen, at.x, at.y + (state === 'queue' || state === 'arrive' ? 2 : 11), patience);
  }
  hearts(pen: Pen, x: number, y: number, value: number, r = 3.9): void {
    const colour = value > 3 ? '#f04858' : value > 1.6 ? '#f59a2a' : '#ff3a24';
    // Each heart gets what is left after those before it, so 2.5 hands on 2.5, 1.5, 0.5 and so on,
    // and the row empties from the right.
    for (let at = 0; at < TUNE.hearts; at++)
      drawHeart(pen, x + (at - (TUNE.hearts - 1) / 2) * 2.6 * r, y, r, colour, clamp(value - at));
  }
  drawLine(pen: Pen, group: Group, anchor?: Point): void {
    if (!group.line || group.lineT <= 0) return;
    const { x, y } = anchor ?? { x: group.members[0]!.x, y: group.members[0]!.y - 70 };
    pen.save();
    pen.font = `bold 11px ${FONT}`;
    pen.globalAlpha = Math.min(1, 2 * group.lineT);
    // The width depends on the font, so that has to be set first.
    const w = pen.measureText(group.line).width;
    const middle = clamp(x, w / 2 + 12, W - w / 2 - 12);
    const isAngry = group.mood === 'angry' || group.state === 'angry';
    rrect(pen, middle - w / 2 - 7, y - 22, w + 14, 18, 8, isAngry ? '#ffe2da' : '#ffffff', BROWN, 1.2);
    label(pen, group.line, middle, y - 12.5, { size: 11, color: group.state === 'angry' ? '#a8201a' : BROWN });
    pen.restore();
  }

  // ── Under the room ──

  private drawHud(pen: Pen, t: number): void {
    const { game, level } = this;
    pen.fillStyle = 'rgba(20,8,0,0.35)';
    pen.fillRect(0, 538, W, 3);
    coinDisc(pen, MONEY_AT.x, MONEY_AT.y, 14);
    // Shown in tens, so the last digit doesn't flicker while the sum runs.
    label(pen, money(Math.round(this.shownMoney / 10) * 10), MONEY_AT.x + 22, MONEY_AT.y - 5, {
      size: 18,
      align: 'left',
      color: '#ffe9a0',
      outline: '#2a1008',
    });
    const [from, to] = [MONEY_AT.x + 24, MONEY_AT.x + 204];
    groove(pen, from, to, 578, game.money / level.expert, '#e8b13a', t);
    const mid = (level.target + level.expert) / 2;
    for (const mark of [level.target, mid, level.expert]) {
      // The bar ends at the expert sum. With a target of 300 and expert at 600 the stars stand at
      // 90, 135 and 180 along its 180 pixels.
      const x = from + ((to - from) * mark) / level.expert;
      star(pen, x, 581, 7, game.money >= mark ? '#ffd23a' : '#6a4a34');
    }
    label(pen, `День ${this.day}`, 300, 556, { size: 14, align: 'left', color: '#f0d8a8' });
    const left = game.schedule.length - game.spawnIdx;
    label(pen, left ? `придут ещё: ${left}` : 'больше никто не придёт', 300, 577, {
      align: 'left',
      color: '#c8a880',
      font: `12px ${FONT}`,
    });
    label(pen, 'Руки', 548, 587, { size: 10, color: '#e8c890' });
    for (let hand = 0; hand < 2; hand++) {
      well(pen, 518 + hand * 32, 547, 28, 30);
      const item = game.hero.hands[hand];
      if (item) food(pen, item, 532 + hand * 32, 562, 24);
    }
    if (this.selectedGroup)
      label(pen, `Куда посадим ${partyOf[this.selectedGroup.size - 1]}?`, W / 2, 520, {
        size: 14,
        outline: '#2a1008',
        color: '#8af0a0',
      });
    this.drawJobs(pen, t);
    this.ui.button(610, 549, 42, 28, 'II', () => this.pause(), { color: '#8a4a20', size: 13 });
  }
  drawJobs(pen: Pen, _t: number): void {
    const { cur, queue, busy } = this.game.hero;
    const now = cur ?? busy;
    // The job in hand comes first, then those waiting, cut to the number of slots drawn.
    const jobs = [...(now ? [now.id] : []), ...queue.map(({ id }) => id)].slice(0, TUNE.queueMax);
    for (let at = 0; at < TUNE.queueMax; at++) {
      const [x, y] = [666 + 26 * at, 549];
      const id = jobs[at];
      well(pen, x, y, 24, 26, { r: 4, fill: id ? '#3a2412' : '#26140a' });
      if (!id) continue;
      this.jobIcon(pen, id, x + 12, y + 13);
      // Green marks the job being done, yellow those still to come.
      ell(pen, x + 20, y + 3, 5, 5, at === 0 && now ? '#7ad04a' : '#ffd23a', INK, 0.8);
      label(pen, String(at + 1), x + 20, y + 3.5, { size: 8, color: INK });
    }
    label(pen, 'Дела', 730, 587, { size: 10, color: '#e8c890' });
  }
  jobIcon(pen: Pen, id: string, x: number, y: number): void {
    const { st, tab } = this.game;
    // The order matters: tables and stations are looked up by id before the bare letter 'g' is
    // tried, which would match any id beginning with it.
    if (id.startsWith('floor:')) glyph(pen, 'footprints', x, y, 18);
    else if (tab[id]) {
      glyph(pen, 'table', x, y + 2, 20);
      label(pen, String(tab[id].n), x, y - 4, { size: 9, outline: '#1f4f9f' });
    } else if (st[id]) {
      const icon = STATION_ICON[st[id].kind];
      if (icon) glyph(pen, icon[1], x, y, 20);
      else food(pen, st[id].item!, x, y, 20);
    } else if (id.startsWith('g')) glyph(pen, 'flower', x, y, 18);
  }

  // ── Cards ──

  /** Where a card points. */
  targetAnchor(id: string): Point | undefined {
    const { st, tab, groups, queue } = this.game;
    // Undefined leaves the card without a place to point at, as here when the queue is empty.
    if (id === 'queue') return queue[0] ? { x: QUEUE[0]!.x + 10, y: QUEUE[0]!.y - 66 } : undefined;
    if (id === 'takeaway') return { x: TAKEAWAY.x + 14, y: TAKEAWAY.y - 60 };
    if (id === 'guests' || id === 'dirty') {
      const table = this.game.tables.find((one) => (id === 'dirty' ? one.dirty : one.group));
      // Asks again with the table's own id, which ends in one of the lookups below.
      return table && this.targetAnchor(table.id);
    }
    if (st[id]) return { x: st[id].use.x, y: st[id].rect.y + 30 };
    if (tab[id]) return { x: tab[id].x + (tab[id].kind === 'small' ? 34 : 64), y: tab[id].y + 20 };
    if (id.startsWith('g')) {
      const courier = groups.find((group) => `g${group.id}` === id);
      return courier && { x: courier.members[0]!.x + 14, y: courier.members[0]!.y - 60 };
    }
    // Reads back the id made in click; anything that doesn't fit the pattern gives undefined.
    const [, x, y] = /^floor:(-?[\d.]+),(-?[\d.]+)$/.exec(id) ?? [];
    return x === undefined ? undefined : { x: Number(x), y: Number(y) };
  }
}

/** Candles leave circles of light. */
function darken(pen: Pen, tables: readonly Table[], t: number): void {
  pen.save();
  pen.fillStyle = 'rgba(16,10,44,0.5)';
  pen.fillRect(0, 0, W, 540);
  // Adds light to what is there, so it has to follow the dark tint. The restore at the end puts
  // normal drawing back.
  pen.globalCompositeOperation = 'lighter';
  for (const { x, y } of [...tables, { x: 304, y: 170 }]) {
    // The radius swings between 81 and 87, and x shifts the swing so the candles don't flicker
    // together.
    const r = 84 + Math.sin(t * 9 + x) * 3;
    const light = pen.createRadialGradient(x, y, 0, x, y, r);
    light.addColorStop(0, 'rgba(255,170,70,0.42)');
    light.addColorStop(1, 'rgba(255,150,50,0)');
    pen.fillStyle = light;
    // The glow has faded to nothing at the radius, so the corners of the square don't show.
    pen.fillRect(x - r, y - r, r * 2, r * 2);
  }
  pen.restore();
}
function rain(pen: Pen, t: number): void {
  pen.fillStyle = 'rgba(60,80,100,0.12)';
  pen.fillRect(0, 0, W, 540);
  pen.strokeStyle = 'rgba(220,235,245,0.8)';
  pen.lineWidth = 1;
  pen.beginPath();
  for (let drop = 0; drop < 18; drop++) {
    // Goes from 0 to 1 and starts over; the share per drop spreads them over the height.
    const fall = (t * 1.6 + drop * 0.37) % 1;
    // 29 and 52 have no common factor, so the 18 drops fall in 18 different columns between 341
    // and 392.
    const x = 341 + ((drop * 29) % 52);
    pen.moveTo(x, 36 + fall * 38);
    pen.lineTo(x - 1, 42 + fall * 38);
  }
  pen.stroke();
}

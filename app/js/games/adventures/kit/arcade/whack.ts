/*
 * Runs a timed game in which guests look out of six holes and the player hits them for points. The
 * update loop counts the clock down, raises and sinks guests, invites new ones and decides the
 * round; mouse, keys and autoplay all end in the same strike. A defeat is counted, and the number
 * of defeats lowers the goal and keeps guests up longer in the next round, which starts in the
 * same mode. Winning or giving up leaves the mode and hands the result to the caller's after
 * script.
 */
import { type Buf, still } from '../paint/buffer.ts';
import { font } from '../paint/font.ts';
import { bigText } from '../paint/lettering.ts';
import { C } from '../paint/palette.ts';
import { Pen } from '../paint/pen.ts';
import { blit, panel, shade } from '../paint/tools.ts';
import type { ModeObject, Script } from '../records.ts';
import type { Game } from '../stage/game.ts';

/** Who looks out: a rat, a rat in a hat, who is worth three, or somebody whom one does not hit. */
type Guest = 'rat' | 'boss' | 'friend';
interface Hole {
  guest: Guest | null;
  /** Seconds until he goes. */
  left: number;
  /** 0 is down, 1 is up. */
  up: number;
  /** Seconds for which he sees stars. */
  hit: number;
}

export interface WhackOptions {
  /** How its tries are counted. */
  id: string;
  goal?: number;
  seconds?: number;
  begin?: readonly string[];
  lost?: readonly string[];
  /** Once the player is back in the room. */
  after(game: Game, hasWon: boolean): Script;
}

const holes = { x: 70, y: 92, dx: 90, dy: 50, columns: 3 };
const exit = { x: 262, y: 182, w: 54, h: 15 };
const sayAt = { x: 160, y: 60 };

const cabinet = still((buf) => {
  const pen = new Pen(buf);
  pen.part(pen.rect(0, 0, 320, 200), C.plum, { b: 0, sh: 0, hi: 0, ol: 0 });
  // Stripes lean 40 to the right on their way down, so the first starts at -40; otherwise the
  // lower left corner would stay bare.
  for (let x = -40; x < 320; x += 40)
    pen.part(pen.poly([x, 0, x + 20, 0, x + 60, 200, x + 40, 200]), C.plum, { b: 1, sh: 0, hi: 0, ol: 0 });
  pen.part(pen.poly([34, 66, 286, 66, 312, 200, 8, 200]), C.green, { b: 2 });
  pen.part(pen.rect(28, 8, 264, 34), C.red, { b: 2 });
  for (let bulb = 0; bulb < 22; bulb++) pen.part(pen.ell(34 + bulb * 12, 12, 2, 2), C.gold, { b: 3, sh: 0 });
  bigText(buf, 'БЕЙ КРЫСУ', 160, 20, 2, C.yellow[3], C.yellow[4]);
  for (let at = 0; at < 6; at++) {
    const { x, y } = placeOf(at);
    pen.part(pen.ell(x, y, 32, 9), C.night, { b: 0, sh: 0, hi: 0, ol: C.green[0] });
  }
  // The value passes 0 at 99 pixels from the middle and reaches about 0.55 at the left edge.
  shade(buf, pen.rect(0, 0, 320, 200), 0, (x) => Math.abs(x - 160) / 110 - 0.9);
});

/**
 * Centre of a hole, counted row by row from 0: hole 4 is row 1, column 1, so x is 160 and y is 92
 * + 50 + 14 = 156. Painting, aiming and the hammer all rely on it.
 */
function placeOf(at: number): { x: number; y: number } {
  const row = Math.floor(at / holes.columns);
  return { x: holes.x + (at % holes.columns) * holes.dx, y: holes.y + row * holes.dy + 14 };
}

/** Hit whoever looks out, before the time is over. Each try is easier; after the third one may let the partner do it. */
export class WhackRats implements ModeObject {
  readonly g: Game;
  readonly options: WhackOptions;
  /**
   * The objects stay the same from round to round; invite and restart overwrite their fields in
   * place.
   */
  readonly holes: Hole[] = Array.from({ length: 6 }, () => ({ guest: null, left: 0, up: 0, hit: 0 }));
  score = 0;
  left: number;
  private nextIn = 0.6;
  private isOver = false;
  private hammer = { x: 160, y: 120, down: 0 };

  constructor(g: Game, options: WhackOptions) {
    this.g = g;
    this.options = options;
    this.left = options.seconds ?? 26;
  }

  /**
   * Defeats so far, read under the same key that finish passes to g.count.
   */
  get tries(): number {
    return this.g.seen[`whack.${this.options.id}`] ?? 0;
  }

  /**
   * With the default of 24, one defeat makes it 20 and four make it 8; from the fifth on it stays
   * at 6. The floor also lifts a smaller goal from the options to 6.
   */
  get goal(): number {
    return Math.max(6, (this.options.goal ?? 24) - this.tries * 4);
  }

  *begin(): Script {
    yield* this.talk(this.options.begin ?? []);
  }

  private *talk(said: readonly string[]): Script {
    for (const line of said) {
      // The speaker is what stands before the first ': '; a later one stays in the text. A line
      // without any would be all speaker and no words.
      const [who = ''] = line.split(': ');
      yield this.g.line(who, line.slice(who.length + 2), sayAt);
    }
  }

  // ── Time ──

  update(seconds: number): void {
    // Comes before the guard so that the hammer still swings back, within 0.2 seconds, while the
    // round stands still.
    this.hammer.down = Math.max(0, this.hammer.down - seconds * 5);
    // Clock and holes freeze while the game is busy, so talk costs the player no time.
    if (this.isOver || this.g.busy) return;
    this.left -= seconds;
    for (const hole of this.holes) {
      hole.hit = Math.max(0, hole.hit - seconds);
      hole.left -= seconds;
      // A hit guest sinks just like one whose time is up. Rising takes a sixth of a second,
      // sinking a quarter.
      const isUp = hole.guest !== null && hole.left > 0 && hole.hit <= 0;
      hole.up = isUp ? Math.min(1, hole.up + seconds * 6) : Math.max(0, hole.up - seconds * 4);
      // A hole becomes free once its guest is fully down, so nobody vanishes halfway and nobody
      // new appears in his place too early.
      if (hole.up === 0 && hole.left <= 0) hole.guest = null;
    }
    this.nextIn -= seconds;
    if (this.nextIn <= 0) this.invite();
    // Winning is checked first: the deciding hit still counts if the time runs out in the same
    // step.
    if (this.score >= this.goal) this.finish(true);
    else if (this.left <= 0) this.finish(false);
  }

  private invite(): void {
    const { rng } = this.g;
    // Set before looking for a free hole, so a full board waits for the next turn instead of
    // trying again at every update.
    this.nextIn = 0.35 + rng.next() * 0.4;
    const free = this.holes.filter(({ guest }) => guest === null);
    if (!free.length) return;
    const chance = rng.next();
    // A draw of 0.05 makes a boss, 0.2 a friend and 0.5 a rat.
    const guest = chance < 0.14 ? 'boss' : chance < 0.28 ? 'friend' : 'rat';
    // After two defeats a boss stays 1.3 seconds and the others 1.6. The hit must be cleared: a
    // struck guest is down after a quarter of a second but has stars for half a second, and the
    // rest would hold the newcomer down.
    Object.assign(rng.pick(free), { guest, left: (guest === 'boss' ? 0.8 : 1.1) + this.tries * 0.25, hit: 0 });
  }

  /**
   * Ends the round. isOver is set at once so that neither update nor strike acts again before the
   * scene is through; the defeat is counted before the scene, so the talk and the next goal
   * already take it in.
   */
  private finish(hasWon: boolean): void {
    const { g, options } = this;
    this.isOver = true;
    if (!hasWon) g.count(`whack.${options.id}`);
    const scene = function* (this: WhackRats): Script {
      g.sfx(hasWon ? 'jackpot' : 'buzzer');
      if (!hasWon) {
        yield* this.talk(options.lost ?? []);
        // Said at the third defeat alone, the point from which leave turns giving up into a win.
        if (this.tries === 3) yield* this.talk(['plimb: Хочешь, я? Нажми «Хватит»! У меня уши длиннее молотка!']);
        this.restart();
        return;
      }
      yield* g.leaveMode();
      yield* options.after(g, true);
    };
    g.run(scene.call(this), { name: 'whack' });
  }

  /**
   * Fills the clock and empties the holes. Clearing isOver is what lets update run again; the goal
   * needs no reset, since it is worked out from the defeats.
   */
  private restart(): void {
    Object.assign(this, { score: 0, left: this.options.seconds ?? 26, isOver: false });
    for (const hole of this.holes) Object.assign(hole, { guest: null, left: 0, up: 0, hit: 0 });
  }

  /** After three defeats the partner finishes it, and wins. */
  leave(): void {
    const { g, options } = this;
    if (this.isOver || g.busy) return;
    if (this.tries >= 3) {
      this.finish(true);
      return;
    }
    // Giving up early adds no defeat, and after is told false.
    this.isOver = true;
    const scene = function* (): Script {
      yield* g.leaveMode();
      yield* options.after(g, false);
    };
    g.run(scene(), { name: 'whack' });
  }

  // ── Input ──

  strike(at: number): void {
    // An index outside the six gives undefined and is ignored.
    const hole = this.holes[at];
    if (!hole || this.isOver || this.g.busy) return;
    const { x, y } = placeOf(at);
    // The hammer falls even on an empty hole, and pointer cannot pull it away until it is up
    // again.
    this.hammer = { x, y: y - 24, down: 1 };
    // Too low to reach, or already seeing stars: without the last test one guest could be scored
    // twice.
    if (!hole.guest || hole.up < 0.3 || hole.hit > 0) {
      this.g.sfx('thud');
      return;
    }
    hole.hit = 0.5;
    hole.left = 0;
    // Hitting a friend at score 1 leaves 0, not -1.
    this.score = Math.max(0, this.score + { rat: 1, boss: 3, friend: -2 }[hole.guest]);
    this.g.sfx(hole.guest === 'friend' ? 'squeak' : 'slap');
    this.g.fx.shake = 0.15;
  }

  pointer(x: number, y: number): void {
    if (!this.hammer.down) Object.assign(this.hammer, { x, y });
  }

  click(x: number, y: number): void {
    if (this.g.busy) this.g.skipLine();
    else if (x >= exit.x && y >= exit.y) this.leave();
    else {
      // Here hole is the index. The areas are 72 wide and 56 high, while rows lie 50 apart, so
      // between y 112 and 118 two overlap and the upper hole wins.
      const at = this.holes.findIndex((_, hole) => {
        const place = placeOf(hole);
        return Math.abs(x - place.x) < 36 && y > place.y - 44 && y < place.y + 12;
      });
      if (at < 0) Object.assign(this.hammer, { x, y, down: 1 });
      else this.strike(at);
    }
  }

  key(name: string): boolean {
    // Key '4' is index 3, the left hole of the lower row. The length test keeps a longer name such
    // as '12' from striking.
    const at = '123456'.indexOf(name);
    if (at >= 0 && name.length === 1) this.strike(at);
    return at >= 0;
  }

  autoplay(): void {
    // Waits until a guest is more than half up, well above the 0.3 that strike asks for, and
    // passes over friends.
    const at = this.holes.findIndex(({ guest, up, hit }) => guest && guest !== 'friend' && up > 0.5 && hit <= 0);
    if (at >= 0) this.strike(at);
  }

  // ── Pictures ──

  render(frame: Buf, game: Game): void {
    blit(frame, cabinet(), 0, 0);
    const pen = new Pen(frame);
    for (const [at, hole] of this.holes.entries()) {
      const { x, y } = placeOf(at);
      if (hole.guest && hole.up > 0) {
        // At up 0.5 the rise is 20: rows 0 to 19 of the picture land at y - 17 to y + 2, so the
        // head comes out first.
        const rise = Math.round(hole.up * 40);
        const wide = 64;
        const buf = guestPicture(hole.guest, hole.hit > 0);
        // Only what is above the hole's rim can be seen.
        for (let row = 0; row < Math.min(rise, buf.h); row++)
          for (let column = 0; column < wide; column++) {
            const colour = buf.get(column, row);
            if (colour) frame.set(x - wide / 2 + column, y + 3 - rise + row, colour);
          }
      }
      // The front rim goes over the guest, hiding the cut edge so that he seems to stand inside
      // the hole.
      pen.part(
        pen.path(
          `M${x - 33} ${y} Q${x} ${y + 17} ${x + 33} ${y} L${x + 33} ${y + 5} Q${x} ${y + 22} ${x - 33} ${y + 5} Z`,
        ),
        C.green,
        { b: 3, sh: 0, ol: C.green[0] },
      );
    }
    if (!game.busy) this.drawCounts(frame); // Else there are words in their place.
    panel(frame, exit.x, exit.y, exit.w, exit.h, C.navy);
    font.drawCentered(frame, 'Хватит', exit.x + exit.w / 2, exit.y + 4, C.grey[5]);
    if (!game.busy) this.drawHammer(frame);
  }

  private drawCounts(frame: Buf): void {
    font.draw(frame, `Крысы: ${this.score}/${this.goal}`, 36, 50, C.yellow[4]);
    // Rounded up, so 0.4 seconds still reads 1.
    const time = `Время: ${Math.max(0, Math.ceil(this.left))}`;
    font.draw(frame, time, 284 - font.measure(time), 50, this.left < 6 ? C.red[4] : C.grey[5]);
  }

  /** A lever with a red ball, which once belonged to another machine. */
  private drawHammer(frame: Buf): void {
    const { x, y, down } = this.hammer;
    const pen = new Pen(frame, Math.min(300, x + 14), y + 8);
    // The lowered pose lasts about 0.14 seconds, while down falls from 1 to 0.3.
    const [dx, dy] = down > 0.3 ? [-16, 4] : [-4, -18];
    pen.part(pen.cap(8, 10, dx, dy, 2.6, 2.2), C.grey, { b: 4 });
    pen.part(pen.ell(dx, dy, 8, 8), C.red, { b: 3 });
  }
}

/**
 * Holds at most six pictures, three guests hit or unhit, because render asks for them at every
 * frame.
 */
const pictures = new Map<string, Buf>();
function guestPicture(guest: Guest, isHit: boolean): Buf {
  const key = `${guest}${isHit}`;
  let kept = pictures.get(key);
  if (!kept) {
    kept = still((buf) => paintGuest(new Pen(buf, 32, 26), guest, isHit), 64, 48)();
    pictures.set(key, kept);
  }
  return kept;
}

function paintGuest(pen: Pen, guest: Guest, isHit: boolean): void {
  const isFriend = guest === 'friend';
  const fur = isFriend ? C.plimbw : C.rat;
  // Ears come before the head, which then covers their roots.
  for (const side of [-1, 1]) {
    if (isFriend) pen.part(pen.cap(side * 6, -8, side * 9, -20, 4, 3), fur, { b: 3 });
    else pen.part(pen.ell(side * 13, -9, 8, 8), fur, { b: 2 });
    if (!isFriend) pen.part(pen.ell(side * 13, -9, 4.6, 4.6), C.pink, { b: 2, sh: 0, hi: 0, ol: 0 });
  }
  pen.part(pen.path('M-15 24 Q-14 8 0 8 Q14 8 15 24 Z'), isFriend ? fur : C.navy, { b: 2 });
  pen.part(pen.ell(0, 0, 14, 13), fur, { b: 3 });
  for (const side of [-1, 1]) {
    if (isHit) {
      pen.line(side * 6 - 3, -5, side * 6 + 2, 0, C.black);
      pen.line(side * 6 - 3, 0, side * 6 + 2, -5, C.black);
    } else {
      pen.part(pen.ell(side * 5.6, -3, 4, 4.4), C.grey, { b: 5, sh: 0, hi: 0 });
      pen.dot(side * 5.6 - 1, -4, 2, 3, C.black);
    }
    if (!isFriend) pen.line(side * 6, 5, side * 15, 3, C.rat[0]);
  }
  pen.part(pen.ell(0, 3, 2.6, 2), C.pink, { b: 3 });
  pen.dot(-3, 8, 2, 4, C.white);
  pen.dot(0, 8, 2, 4, C.white);
  // A boss is the rat with a hat painted last, over the head and ears.
  if (guest !== 'boss') return;
  pen.part(pen.path('M-9 -11 L-8 -23 Q0 -20 8 -23 L9 -11 Z'), C.night, { b: 2 });
  pen.part(pen.rect(-9, -15, 18, 3), C.red, { b: 3, sh: 0, hi: 0, ol: 0 });
  pen.part(pen.ell(0, -11, 16, 2.6), C.night, { b: 2, sh: 0 });
}

/**
 * The mode must be entered before the opening lines, so that they are spoken in front of the
 * cabinet. This script ends with those lines; the result arrives later through options.after.
 */
export function* playWhack(g: Game, options: WhackOptions, { mode = 'arcade', music = 'mobchase' } = {}): Script {
  const game = new WhackRats(g, options);
  yield* g.enterMode(mode, () => game, { music, fade: 4 });
  yield* game.begin();
}

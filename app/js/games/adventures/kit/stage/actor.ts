import { C } from '../paint/palette.ts';
import type { Dir } from '../records.ts';

/** Somebody or something on the stage that can move, speak or be drawn. */
export class Actor {
  readonly id: string;
  costume: string;
  name: string;
  /** None, or "nowhere": off the stage. */
  room: string | null = null;
  x = 0;
  y = 0;
  dir: Dir = 's';
  /** Pixels a second, and pixels for one round of the legs. */
  speed = 64;
  stride = 30;
  color: number = C.white;
  visible = true;
  path: (readonly [number, number])[] | null = null;
  walkPh = 0;
  speedMul = 1;
  act = '';
  /** Seconds left of it; 0 when it has no end of its own. */
  actT = 0;
  /** The act stays until a script clears it, in saved games, too. */
  keepAct = false;
  hypno = false;
  helmet = false;
  /** A variant of the costume. */
  v = '';
  blinkT = 1;
  blink = false;
  talkT = 0;
  mouth = 0;
  /** Whom this one follows. */
  follow: string | null = null;
  /** A script moves it; nobody else does. */
  scripted = false;
  /** In place of the room's own. */
  scale: number | null = null;
  /** Drawn as if it stood so much nearer. */
  z = 0;
  idleT = 2;
  floatBase: number | undefined;
  /** Stands on the head, where the feet were. */
  upside = false;
  talkH: number | undefined;
  frame: number | undefined;

  constructor(id: string, options: Partial<Omit<Actor, 'id'>> = {}) {
    this.id = id;
    this.costume = id;
    this.name = id;
    Object.assign(this, options);
  }

  /** What passes by itself: an act, a word, a blink, a way. */
  step(time: number, seconds: number): void {
    if (this.actT > 0) {
      this.actT = Math.max(0, this.actT - seconds);
      if (this.actT === 0 && !this.keepAct) this.act = '';
    }
    this.talkT = Math.max(0, this.talkT - seconds);
    this.mouth = Math.floor(time * 8);
    this.blinkT -= seconds;
    if (this.blinkT <= 0) {
      this.blink = !this.blink;
      // By the clock, not by chance: what is seen must not change what happens.
      this.blinkT = this.blink ? 0.12 : 2 + ((time * 7.3) % 2.5);
    }
    this.walk(seconds);
    if (this.floatBase !== undefined) this.y = this.floatBase + Math.sin(time * 2) * 2;
  }

  private walk(seconds: number): void {
    let left = this.speed * this.speedMul * seconds;
    while (this.path?.length && left > 0) {
      const [x, y] = this.path[0]!;
      const [dx, dy] = [x - this.x, y - this.y];
      const distance = Math.hypot(dx, dy);
      if (distance > 0.5) this.dir = Math.abs(dx) * 1.4 > Math.abs(dy) ? (dx < 0 ? 'w' : 'e') : dy < 0 ? 'n' : 's';
      const share = Math.min(1, left / (distance || 1));
      this.x += dx * share;
      this.y += dy * share;
      this.walkPh = (this.walkPh + (distance * share) / this.stride) % 1;
      left -= distance;
      if (share === 1) {
        [this.x, this.y] = [x, y];
        this.path.shift();
      }
    }
    if (this.path?.length === 0) this.path = null;
  }

  /** How somebody stands now, beside what he does. */
  get pose() {
    const { dir, blink, hypno, helmet, v, upside, frame, path, walkPh, talkT, mouth } = this;
    const [walk, talk] = [path?.length ? walkPh : -1, talkT > 0 && mouth % 2 === 0];
    return { dir, blink, hypno, helmet, v, upside, frame, walk, talk };
  }

  /** What a saved game knows of somebody. */
  get kept() {
    const { room, dir, visible, hypno, helmet, v, act, keepAct, follow } = this;
    const [x, y] = [Math.round(this.x * 10) / 10, Math.round(this.y * 10) / 10];
    return { room, x, y, dir, visible, hypno, helmet, v, follow, act: keepAct ? act : '', keepAct };
  }
}

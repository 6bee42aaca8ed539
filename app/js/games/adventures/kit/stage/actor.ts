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
}

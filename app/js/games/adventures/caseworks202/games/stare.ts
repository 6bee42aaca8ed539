// Who blinks first. One of the two is made of stone.

import { type Button, Contest } from '../../kit/arcade/contest.ts';
import type { Buf } from '../../kit/paint/buffer.ts';
import { font } from '../../kit/paint/font.ts';
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { rectFill, vgrad } from '../../kit/paint/tools.ts';
import type { Script } from '../../kit/records.ts';
import type { Game } from '../../kit/stage/game.ts';

/**
 * How much the eye dries in a second. From 0 it is dry after 1 / 0.13, about 7.7 seconds, and then
 * shuts by itself. The grimace rests for 7 seconds, in which the eye gets to 7 × 0.13 = 0.91, so
 * one blink per grimace just holds out without a single gull. Raise this or the rest and that
 * margin goes.
 */
const drying = 0.13;
/**
 * His patience runs from 1 to 0 in 1 / 0.034, about 29 seconds of staring. Nothing refills it but
 * a new round.
 */
const tiring = 0.034;
/** So long he looks at what flies past, or at a grimace. */
const glance = 1.5;
const strikes = 3;

export class Stare extends Contest {
  readonly hint = 'Когда он отвернулся, моргай! А если не отворачивается, попроси меня! Я такую рожу знаю, сам боюсь!';
  /** The eyes of the one, and the patience of the other. */
  dry = 0;
  patience = 1;
  /** How often he has seen it. */
  seen = 0;
  /** Seconds that he still looks aside, until the next gull, and until the partner has a new face. */
  aside = 0;
  nextGull = 4;
  rest = 0;
  shut = 0;
  t = 0;
  private readonly won: (g: Game) => Script;
  constructor(g: Game, won: (g: Game) => Script) {
    super(g);
    this.won = won;
  }

  get buttons(): readonly Button[] {
    return [
      { id: 'blink', rect: [62, 182, 66, 15], text: 'Моргнуть' },
      { id: 'face', rect: [132, 182, 92, 15], text: this.rest > 0 ? '…думает…' : 'Рожу, Плимб!' },
      { id: 'plimb', rect: [6, 182, 52, 15], text: 'Плимб!' },
      { id: 'exit', rect: [262, 182, 52, 15], text: 'Уйти' },
    ];
  }
  press(id: string): void {
    if (this.over) return;
    if (id === 'exit') this.leaveMode();
    else if (id === 'plimb') this.advise();
    else if (id === 'blink') this.blink();
    else if (this.rest <= 0) {
      this.rest = 7;
      this.aside = glance;
      this.g.sfx('squeak');
    }
  }
  /**
   * Both the button and a dry eye end up here. The lid stays shut for a quarter of a second, and
   * another call in that time does nothing, so one blink cannot count twice. The eye is wet again
   * whether he saw it or not; a blink while he looks aside costs no strike.
   */
  blink(): void {
    if (this.shut > 0) return;
    this.shut = 0.25;
    this.dry = 0;
    if (this.aside > 0) return;
    this.seen++;
    this.g.sfx('buzzer');
    if (this.seen < strikes) {
      // The index is seen - 1, so strikes 1 and 2 have a line each and the third goes on below. A
      // higher strikes needs more lines here.
      this.say('billy', ['…видел.', '…и это видел. Ещё раз, и считаю вас веком.'][this.seen - 1]!);
      return;
    }
    // Whoever has lost twice has a friend who forgets that he was only to watch.
    if (this.g.count('stareLost') >= 3) this.leaveMode(this.won);
    else {
      this.say('billy', '…моргнули трижды. Я за сто лет ни разу. Заново?');
      this.begin();
    }
  }
  /**
   * Puts back the starting values but leaves shut and t alone, so the eye finishes its blink. The
   * lost rounds are counted in the game and not here, and outlive the round.
   */
  private begin(): void {
    Object.assign(this, { dry: 0, patience: 1, seen: 0, aside: 0, nextGull: 4, rest: 0 });
  }

  update(dt: number): void {
    if (this.over) return;
    this.t += dt;
    this.shut = Math.max(0, this.shut - dt);
    // While anybody speaks the contest stands still: eye, patience, gull and glance all wait. Only
    // the lid and the clock t, both moved above, go on.
    if (this.g.speech.length) return;
    this.aside = Math.max(0, this.aside - dt);
    this.rest = Math.max(0, this.rest - dt);
    this.nextGull -= dt;
    if (this.nextGull <= 0) {
      this.nextGull = 6 + this.g.rng.next() * 4;
      this.aside = glance;
    }
    this.dry += drying * dt;
    this.patience -= tiring * dt;
    if (this.dry >= 1) this.blink();
    if (this.patience <= 0) this.leaveMode(this.won);
  }
  autoplay(): void {
    if (this.over || this.g.busy) return;
    if (this.aside > 0.2 && this.dry > 0.25) this.press('blink');
    else if (this.dry > 0.6 && this.rest <= 0) this.press('face');
  }

  protected paint(frame: Buf): void {
    const { g, t } = this;
    const P = new Pen(frame);
    vgrad(frame, P.rect(0, 0, 320, 200), C.sky, 0, 200, 0.4, 1);
    P.part(P.rect(0, 150, 320, 50), C.sand, { b: 3, ol: 0 });
    const isAside = this.aside > 0;
    g.art.spr(frame, 'drovik', { dir: 'e', blink: this.shut > 0 }, 2.7, 84, 236);
    g.art.spr(
      frame,
      'moai_billy',
      { act: isAside ? 'aside' : '', talk: g.speech.some(({ who }) => who === 'billy') },
      2,
      232,
      184,
    );
    // The grin lasts while rest falls from 7 to 5.4, that is 1.6 seconds, a touch longer than the
    // glance it causes. No gull is drawn meanwhile.
    g.art.spr(frame, 'plimb', { dir: 's', act: this.rest > 5.4 ? 'grin' : '' }, this.rest > 5.4 ? 1.5 : 1, 296, 182);
    // A gull, who has no idea.
    if (isAside && this.rest <= 5.4) {
      const [x, y] = [320 - ((glance - this.aside) / glance) * 200, 40 + Math.sin(t * 6) * 6];
      P.curve(`M${x - 10} ${y - 4} Q${x - 4} ${y - 8} ${x} ${y} Q${x + 4} ${y - 8} ${x + 10} ${y - 4}`, C.white);
    }
    rectFill(frame, 10, 20, 90, 6, C.navy[0]);
    rectFill(frame, 10, 20, Math.round(90 * (1 - Math.min(1, this.dry))), 6, this.dry > 0.7 ? C.red[3] : C.sky[3]);
    font.draw(frame, 'Слеза', 10, 8, C.white);
    rectFill(frame, 220, 20, 90, 6, C.navy[0]);
    rectFill(frame, 220, 20, Math.round(90 * Math.max(0, this.patience)), 6, C.stone[3]);
    font.draw(frame, 'Камень', 310 - font.measure('Камень'), 8, C.white);
    for (let at = 0; at < strikes; at++) rectFill(frame, 10 + at * 10, 30, 7, 5, at < this.seen ? C.red[3] : C.grey[4]);
  }
}

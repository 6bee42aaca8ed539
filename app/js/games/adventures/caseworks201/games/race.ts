// Dolls have run away, and a police car follows the arrow.

import { type Button, Contest } from '../../kit/arcade/contest.ts';
import { type Buf, still } from '../../kit/paint/buffer.ts';
import { font } from '../../kit/paint/font.ts';
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { clamp, rectFill } from '../../kit/paint/tools.ts';
import { snowGround } from '../../kit/places/scenery.ts';
import type { Script } from '../../kit/records.ts';
import type { Game } from '../../kit/stage/game.ts';
import { tree } from '../view/props.ts';

/**
 * Seconds for one run; update takes dt away from it.
 */
const length = 40;
/**
 * Used both for filling the yard and for the winning score, so the two cannot drift apart.
 */
const dolls = 6;
/**
 * The field in screen pixels. The fences are drawn just outside its upper and lower edges, and the
 * car and the dolls are clamped a little inside it.
 */
const arena = { x: 12, y: 30, w: 296, h: 140 };

/** The yard behind the impound: firs, a fence, frozen puddles, and tracks of those who were here before. */
const yard = still((buf) => {
  const P = new Pen(buf);
  snowGround(buf, 320, 0);
  for (const [x, y, r] of [
    [60, 62, 15],
    [252, 78, 18],
    [150, 98, 13],
    [92, 140, 17],
    [226, 144, 12],
  ] as const) {
    P.part(P.ell(x, y, r, r * 0.42), C.sky, { b: 4, ol: C.sky[2] });
    P.line(x - r * 0.4, y - 1, x + r * 0.2, y - 3, C.grey[5]);
  }
  // Each track is drawn twice, 9 pixels apart, which gives the two ruts of one vehicle.
  for (const shift of [0, 9]) {
    P.curve(`M12 ${120 + shift} Q90 ${60 + shift} 170 ${124 + shift} Q240 ${174 + shift} 308 ${70 + shift}`, C.sky[3]!);
    P.curve(`M${40 + shift} 170 Q${30 + shift} 90 ${130 + shift} 30`, C.sky[3]!);
  }
  rectFill(buf, 0, 0, 320, arena.y - 3, C.night[2]!);
  // The step of 21 is odd, so x % 2 alternates and every other tree stands a pixel lower. The row
  // runs past 320 so that the right edge is not left bare.
  for (let x = 6; x < 330; x += 21) tree(P, x, arena.y - 1 + (x % 2), undefined, 0.26);
  // Drawn after the trees, so that the upper fence covers their feet.
  for (const y of [arena.y - 4, arena.y + arena.h]) {
    rectFill(buf, 0, y, 320, 3, C.red[2]);
    for (let x = 4; x < 320; x += 16) P.part(P.rect(x, y - 5, 3, 9), C.cream, { b: 4 });
  }
});

export class Race extends Contest {
  readonly hint =
    'Веди мышкой! Машина едет за стрелкой! Куклы от неё бегут! Загони их в угол и наезжай, они мягкие и сами просились!';
  time = 0;
  left = length;
  score = 0;
  done = false;
  /**
   * The angle a is in radians, and since y grows downwards, minus half pi points the car up the
   * screen.
   */
  car = { x: 160, y: 150, a: -Math.PI / 2, speed: 96 };
  dolls: { x: number; y: number; a: number; phase: number; alive: boolean }[] = [];
  /**
   * Undefined until the pointer has moved, and until then the car stands still.
   */
  private target: { x: number; y: number } | undefined;
  private readonly won: (g: Game) => Script;
  constructor(g: Game, won: (g: Game) => Script) {
    super(g);
    this.won = won;
    this.start();
  }
  /**
   * Sets up the first run and every repeat. Forgetting the target matters on a repeat, or the car
   * would set off at once towards the old pointer position.
   */
  start(): void {
    const { rng } = this.g;
    Object.assign(this, { time: 0, left: length, score: 0, done: false, target: undefined });
    this.car = { x: 160, y: 150, a: -Math.PI / 2, speed: 96 };
    // Dolls start with x between 26 and 294 and y between 40 and 120. The car starts at y 150, at
    // least 30 pixels away, so none is caught on the first step.
    this.dolls = Array.from({ length: dolls }, () => ({
      x: arena.x + 14 + rng.next() * (arena.w - 28),
      y: arena.y + 10 + rng.next() * (arena.h - 60),
      a: rng.next() * 2 * Math.PI,
      phase: rng.next() * 6,
      alive: true,
    }));
  }
  get buttons(): readonly Button[] {
    return this.done
      ? [
          { id: 'again', rect: [60, 120, 96, 16], text: 'Ещё заезд' },
          { id: 'exit', rect: [164, 120, 96, 16], text: 'Уйти' },
        ]
      : [
          { id: 'plimb', rect: [6, 182, 114, 15], text: 'Спросить Плимба' },
          { id: 'exit', rect: [262, 182, 52, 15], text: 'Уйти' },
        ];
  }
  press(id: string): void {
    if (this.over) return;
    if (id === 'exit') this.leaveMode();
    else if (id === 'plimb') this.advise();
    else if (id === 'again' && this.done) {
      this.g.sfx('engine');
      this.start();
    }
  }
  pointer(x: number, y: number): void {
    this.target = { x, y };
  }

  update(dt: number): void {
    if (this.over || this.done) return;
    this.time += dt;
    this.left -= dt;
    const { car, target } = this;
    if (target) {
      const wanted = Math.atan2(target.y - car.y, target.x - car.x);
      // Sine and cosine fold the difference into the range from minus pi to pi, so the car turns
      // the short way. Wanted 3 and heading -3 differ by 6, which becomes about -0.28.
      const turn = Math.atan2(Math.sin(wanted - car.a), Math.cos(wanted - car.a));
      car.a += clamp(turn, -3.4 * dt, 3.4 * dt);
      const far = Math.hypot(target.x - car.x, target.y - car.y);
      // Closer than 24 pixels the distance times 4 drops below 96, so the car slows down and
      // settles on the pointer instead of circling it.
      const speed = Math.min(car.speed, far * 4);
      car.x = clamp(car.x + Math.cos(car.a) * speed * dt, arena.x + 8, arena.x + arena.w - 8);
      car.y = clamp(car.y + Math.sin(car.a) * speed * dt, arena.y + 8, arena.y + arena.h - 8);
    }
    for (const doll of this.dolls) {
      if (!doll.alive) continue;
      // Points from the car to the doll, so its angle is already the direction of flight. The car
      // has moved by now, and the dolls react to its new place.
      const [dx, dy] = [doll.x - car.x, doll.y - car.y];
      const near = Math.hypot(dx, dy);
      if (near < 12) {
        doll.alive = false;
        this.score++;
        this.g.sfx('squeak');
        continue;
      }
      // The sway of up to half a radian uses each doll's own phase, so they do not weave in step.
      if (near < 74) doll.a = Math.atan2(dy, dx) + Math.sin(this.time * 3 + doll.phase) * 0.5;
      // A fleeing doll makes 58 against the car's 96, so it can be run down. Out of range it
      // strolls on along its last heading.
      const speed = near < 74 ? 58 : 16;
      // Each axis is clamped by itself, so a doll that meets a fence slides along it into the
      // corner.
      doll.x = clamp(doll.x + Math.cos(doll.a) * speed * dt, arena.x + 6, arena.x + arena.w - 6);
      doll.y = clamp(doll.y + Math.sin(doll.a) * speed * dt, arena.y + 6, arena.y + arena.h - 6);
    }
    // Checked before the clock, so the last doll caught on the very last step still wins.
    if (this.score === dolls) this.leaveMode(this.won);
    else if (this.left <= 0) {
      this.done = true;
      // Whoever has tried twice is helped: the dolls are tired.
      if (this.g.count('raceLost') >= 2) this.leaveMode(this.won);
      else this.say('brommet', 'Время. Куклы победили. Протокол подпишет кукла.');
    }
  }
  autoplay(): void {
    if (this.done) this.press('again');
    // Takes the first doll still running in list order, not the nearest, and leaves the steering
    // to update.
    const doll = this.dolls.find(({ alive }) => alive);
    if (doll) this.target = { x: doll.x, y: doll.y };
  }

  protected paint(frame: Buf): void {
    const P = new Pen(frame);
    const { car, g } = this;
    frame.px.set(yard().px);
    for (const { x, y, alive, a } of this.dolls)
      if (alive)
        g.art.spr(
          frame,
          'doll',
          { dir: Math.cos(a) < 0 ? 'w' : 'e', anim: Math.floor(this.time * 6) % 2 },
          0.55,
          x,
          y + 8,
        );
    const [c, s] = [Math.cos(car.a), Math.sin(car.a)];
    // Turns car coordinates into screen ones: u runs forward, v to the right. With the car
    // pointing up, corner(14, 0) lies 14 pixels above its centre.
    const corner = (u: number, v: number) => [car.x + u * c - v * s, car.y + u * s + v * c];
    const box = (u0: number, u1: number, half: number) =>
      P.poly([...corner(u1, -half), ...corner(u1, half), ...corner(u0, half), ...corner(u0, -half)]);
    // The wheels go first and are 1.4 pixels wider on each side than the body, so only their edges
    // show once it is drawn over them.
    for (const u of [-9, 8]) P.part(box(u - 2, u + 3, 8.4), C.grey, { b: 0, hi: 0 });
    P.part(box(-14, 14, 7), C.navy, { b: 3 });
    P.part(box(-5, 4, 7), C.cream, { b: 4, sh: 0 });
    P.part(box(5, 8, 5.4), C.sky, { b: 4, sh: 0 });
    P.part(box(-9, -6, 5.4), C.sky, { b: 3, sh: 0 });
    for (const v of [-4, 4]) P.dot(...(corner(13, v) as [number, number]), 2, 2, C.yellow[4]);
    const isRed = Math.floor(this.time * 8) % 2 === 0;
    // The comparison v < 0 is worked out first. The lamp on the left is red while isRed holds, the
    // other one when it does not, so they swap eight times a second.
    for (const v of [-2.4, 2.4])
      P.part(P.ell(...(corner(-1, v) as [number, number]), 2.2, 2.2), v < 0 === isRed ? C.red : C.sky, { b: 4 });
    font.draw(frame, `Кукол ${this.score} из ${dolls}`, 10, 8, C.yellow[4]);
    // Rounded up, so the display shows 1 until time has really run out, and held at 0 when the
    // last step overshoots.
    font.draw(frame, `${Math.ceil(Math.max(0, this.left))} с`, 286, 8, C.yellow[4]);
  }
}

/*
 * Draws a small firing range on a canvas and animates each shot from the gun to the target. A call
 * to fire starts a frame loop that moves three numbers between 0 and 1, for flight, shock and
 * fall, and the whole picture is painted anew from them on each frame. Damage is worked out and
 * taken only at the moment of landing, when the owner hears of it through the callback. The plans
 * are line drawings around their own origin, so placing, shaking and toppling them is left to the
 * canvas transform.
 */
import type { Lifetime } from '#lib/lifetime.ts';
import { damageRule, type Target, type Weapon } from './lab.ts';

const ground = 150;
const paper = '#123c6c';
const line = '#d8ecff';

type Draw = (context: CanvasRenderingContext2D) => void;
/**
 * Strokes an open line through x, y pairs, so the count of numbers must be even. No moveTo is
 * needed: on an empty path the first lineTo only sets the starting point.
 */
const path = (context: CanvasRenderingContext2D, ...points: number[]) => {
  context.beginPath();
  for (let at = 0; at < points.length; at += 2) context.lineTo(points[at]!, points[at + 1]!);
  context.stroke();
};
const ring = (context: CanvasRenderingContext2D, x: number, y: number, across: number, down = across) => {
  context.beginPath();
  context.ellipse(x, y, across, down, 0, 0, 2 * Math.PI);
  context.stroke();
};

/** Plans of the targets, standing on 0 and looking to the left. */
const shapes: Record<Target['shape'], Draw> = {
  walker: (context) => {
    ring(context, 0, -92, 11, 13);
    path(context, 0, -79, 4, -42, -10, 0, -18, 0);
    path(context, 4, -42, 14, 0, 6, 0);
    path(context, 0, -70, -34, -66, -40, -60);
    path(context, 0, -70, -32, -54, -40, -50);
    path(context, -6, -94, -2, -94);
  },
  leaper: (context) => {
    ring(context, -12, -78, 9, 11);
    path(context, -8, -68, 16, -42, -8, -24, 2, 0, -8, 0);
    path(context, 16, -42, 34, -22, 24, 0, 16, 0);
    path(context, -4, -64, -34, -46, -44, -62);
    path(context, -4, -64, -30, -34, -44, -40);
  },
  soldier: (context) => {
    ring(context, 0, -96, 11);
    path(context, -11, -96, -4, -92, -11, -88);
    context.strokeRect(-11, -84, 22, 38);
    path(context, -6, -46, -9, 0, -16, 0);
    path(context, 6, -46, 9, 0, 2, 0);
    path(context, -8, -76, -30, -66, -54, -66, -54, -60, -26, -58);
  },
  hanger: (context) => {
    path(context, -50, -140, 50, -140);
    ring(context, 0, -120, 24, 20);
    path(context, -12, -104, -6, -96, 0, -104, 6, -96, 12, -104);
    path(context, 0, -100, -4, -70, 4, -44, 0, -14);
    ring(context, 0, -10, 5);
  },
  ship: (context) => {
    ring(context, 0, -96, 46, 17);
    path(context, 40, -100, 74, -112, 74, -92, 42, -92);
    path(context, -10, -112, -10, -126);
    path(context, -58, -126, 38, -126);
    path(context, -38, -88, -58, -80);
    ring(context, -26, -100, 7);
  },
  digger: (context) => {
    ring(context, 0, -34, 44, 28);
    path(context, -22, -58, -14, -8);
    path(context, 0, -62, 4, -6);
    path(context, 22, -58, 22, -10);
    ring(context, -48, -26, 10);
    for (const x of [-26, 0, 26]) path(context, x, -9, x - 8, 0);
  },
  pet: (context) => {
    ring(context, 0, -20, 24, 18);
    ring(context, -8, -24, 4);
    ring(context, -18, -24, 3);
    path(context, -14, -14, -8, -11, -2, -14);
    for (const x of [-14, 0, 14]) path(context, x, -4, x - 3, 0);
  },
  machine: (context) => {
    context.strokeRect(-26, -106, 52, 106);
    context.strokeRect(-19, -98, 26, 60);
    for (const y of [-92, -80, -68]) ring(context, 16, y, 3);
    context.strokeRect(-17, -28, 34, 14);
  },
};

const flying: Record<Weapon['shot'], Draw> = {
  bullet: (context) => path(context, -10, 0, 4, 0),
  shells: (context) => {
    for (const y of [-8, -3, 2, 7]) path(context, -6, y, 2, y * 1.2);
  },
  rocket: (context) => {
    path(context, -14, -4, 8, -4, 14, 0, 8, 4, -14, 4, -14, -4);
    path(context, -20, 0, -30, 0);
  },
  saw: (context) => {
    ring(context, 0, 0, 15);
    ring(context, 0, 0, 3);
    // Ten teeth, 36 degrees apart, from radius 15 out to 20. The two rings alone would look the
    // same at any angle, so only the teeth show the turning.
    for (let tooth = 0; tooth < 10; tooth++) {
      const angle = (tooth / 5) * Math.PI;
      path(context, Math.cos(angle) * 15, Math.sin(angle) * 15, Math.cos(angle + 0.2) * 20, Math.sin(angle + 0.2) * 20);
    }
  },
  fridge: (context) => {
    context.strokeRect(-13, -24, 26, 48);
    path(context, -13, -8, 13, -8);
    path(context, -8, -20, -8, -13);
  },
  orb: (context) => {
    ring(context, 0, 0, 11);
    ring(context, 0, 0, 5);
  },
  blow: (context) => path(context, -26, 12, 8, -6, 12, -1),
};

/** The proving ground of the laboratory: a target, and whatever is sent to it until it lies or the patience ends. */
export class Stand {
  private readonly context: CanvasRenderingContext2D;
  private readonly weapon: Weapon;
  private readonly target: Target;
  private readonly tell: (hits: number, isDown: boolean) => void;
  private hits = 0;
  private left: number;
  /** Where the shot is, from 0 at the muzzle to 1 at the target. */
  private way = 1;
  /**
   * Shock of the last hit: 1 on landing, faded to 0 a quarter of a second later.
   */
  private struck = 0;
  private fallen = 0;

  constructor(canvas: HTMLCanvasElement, weapon: Weapon, target: Target, tell: Stand['tell']) {
    this.context = canvas.getContext('2d')!;
    this.weapon = weapon;
    this.target = target;
    this.tell = tell;
    this.left = target.hp;
    this.draw();
  }

  fire(life: Lifetime): void {
    if (this.way < 1) return;
    // A beaten target is set up again first, and the same call goes on to shoot at it.
    if (this.left <= 0) {
      this.left = this.target.hp;
      this.hits = 0;
      this.fallen = 0;
      this.tell(0, false);
    }
    this.way = 0;
    const stop = life.frames((seconds) => {
      // A long gap between frames counts as 0.05 s at most, so even then an ordinary shot moves by
      // no more than 0.11 of its way instead of jumping to the target.
      const passed = Math.min(seconds, 0.05);
      // Shock and fall move before the landing is checked, so the frame of the impact shows the
      // full shock and a target still upright.
      this.struck = Math.max(0, this.struck - passed * 4);
      if (this.left <= 0) this.fallen = Math.min(1, this.fallen + passed * 2.4);
      if (this.way < 1) {
        // A blow takes 1 / 4 = 0.25 s, the other shots 1 / 2.2, about 0.45 s.
        this.way += passed * (this.weapon.shot === 'blow' ? 4 : 2.2);
        if (this.way >= 1) this.land();
      }
      this.draw();
      // The loop outlives the impact until the shock has faded and a beaten target lies flat;
      // stopping sooner would freeze it halfway.
      if (this.way >= 1 && this.struck === 0 && (this.left > 0 || this.fallen === 1)) stop();
    });
  }

  private land(): void {
    const { damage } = damageRule(this.weapon, this.target);
    this.way = 1;
    this.struck = 1;
    this.hits++;
    // Held at 0, so that the exact comparison below works: 10 left and 25 damage give 0, not -15.
    // A hit without damage still counts as a hit.
    this.left = Math.max(0, this.left - damage);
    window.soundSys?.playSpeakerBeep(damage > 0 ? 140 : 520, 0.06);
    this.tell(this.hits, this.left === 0);
  }

  private draw(): void {
    const { context, target, weapon } = this;
    const { width, height } = context.canvas;
    context.fillStyle = paper;
    context.fillRect(0, 0, width, height);
    context.lineWidth = 1;
    context.strokeStyle = 'rgb(216 236 255 / 0.14)';
    // The half pixel puts a line of width 1 on a single column of pixels; at whole numbers it
    // would blur over two.
    for (let x = 0.5; x < width; x += 16) path(context, x, 0, x, height);
    for (let y = 0.5; y < height; y += 16) path(context, 0, y, width, y);
    context.lineWidth = 2;
    context.lineJoin = 'round';
    context.strokeStyle = line;
    path(context, 10, ground, width - 10, ground);

    context.strokeRect(30, ground - 74, 56, 22);
    path(context, 44, ground - 52, 36, ground, 28, ground);
    path(context, 70, ground - 52, 80, ground, 88, ground);
    path(context, 86, ground - 66, 104, ground - 66, 104, ground - 60, 86, ground - 60);

    context.save();
    const shake = this.struck > 0 ? Math.sin(this.struck * 30) * 4 * this.struck : 0;
    context.translate(width - 120 + shake, ground);
    // These two sink by up to 76 pixels. The others tip backwards by about 86 degrees, turning
    // about their feet because the origin has just been moved to the ground line.
    if (target.shape === 'hanger' || target.shape === 'ship') context.translate(0, this.fallen * 76);
    else context.rotate((this.fallen * Math.PI) / 2.1);
    if (this.struck > 0.5) context.strokeStyle = '#ffe070';
    shapes[target.shape](context);
    context.restore();

    if (this.way < 1) {
      context.save();
      // Height above the ground where the shot ends, 64 for shapes not listed. It leaves at 63,
      // the middle of the barrel, so towards a ship y runs from 150 - 63 = 87 to 150 - 96 = 54.
      const aim = { ship: 96, hanger: 118, pet: 22, digger: 36 }[target.shape as 'ship'] ?? 64;
      context.translate(108 + (width - 250) * this.way, ground - 63 + (63 - aim) * this.way);
      if (weapon.shot === 'saw') context.rotate(this.way * 20);
      if (weapon.shot === 'fridge') context.rotate(this.way * 3);
      flying[weapon.shot](context);
      context.restore();
    }
    context.strokeRect(width - 190, 12, 150, 10);
    context.fillStyle = '#ffb040';
    context.fillRect(width - 188, 14, 146 * (this.left / target.hp), 6);
  }
}

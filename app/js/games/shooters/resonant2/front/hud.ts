/*
 * Holds the passing messages and effects of the game and paints them, together with gauges and
 * crosshair, on a 2D canvas over the picture. The state lives in a plain Hud record that others
 * fill in; HudPainter.draw() is called with it for every frame and paints from the bottom layer
 * up. The painting methods also keep the time: they move the entries on by dt seconds and take
 * most of them out once they are over, so an entry does not age while its method is not called.
 * draw() first sets the context, size and scale that the other painting methods read.
 */
import type { Line, Words } from '#kits/games/words.ts';
import { chapters } from '../maps/index.ts';
import type { Game } from '../rules/game.ts';
import type { Vec } from '../rules/math.ts';
import { PROPS, WEAPONS } from '../rules/tables.ts';
import { ammoOf, inBeam } from '../rules/weapons.ts';
import { speakers } from '../texts/barks.ts';

/**
 * Here t is the time left, in seconds. Several painters also use it as opacity through Math.min(1,
 * t), which makes the text fade during its last second.
 */
interface Aged {
  text: Line;
  t: number;
}
/** What is shown over the picture for a while. */
export interface Hud {
  notice: Aged | undefined;
  /**
   * Without a direction no arc is drawn, though the entry still runs out.
   */
  hurt: { t: number; dir?: Vec }[];
  pickups: Aged[];
  hints: Aged[];
  /**
   * This t counts up from 0 and the title ends at 6; ch is an index into chapters, shown plus one.
   */
  title: { t: number; ch: number } | undefined;
  said: (Aged & { speaker: string }) | undefined;
  goal: Aged | undefined;
  /**
   * The colour parts run from 0 to 1. Here and in shake, t counts up towards dur, unlike in the
   * Aged entries.
   */
  flash: { col: readonly [number, number, number]; t: number; dur: number } | undefined;
  /**
   * The painter only ages this and drops it when it is over; it paints nothing for it.
   */
  shake: { amount: number; t: number; dur: number } | undefined;
  cache: Aged | undefined;
}
interface Help {
  /** What stands on the key of an action: hints name actions in brackets. */
  key(action: string): string;
  isLocked: boolean;
}
/**
 * A function and not a shared constant, because each record needs arrays of its own: drawHints
 * removes from hints in place.
 */
export const emptyHud = (): Hud => ({
  notice: undefined,
  hurt: [],
  pickups: [],
  hints: [],
  title: undefined,
  said: undefined,
  goal: undefined,
  flash: undefined,
  shake: undefined,
  cache: undefined,
});

/** What answers somebody comes at once, other hints one after the other; none of them twice. */
export function tellHint(hud: Hud, { text, time, isAnswer }: { text: Line; time: number; isAnswer?: boolean }): void {
  // A translated line is an array and is compared by identity, so a repeat is recognised when the
  // caller passes the same Line object again.
  const others = hud.hints.filter((one) => one.text !== text);
  const hint = { text, t: time };
  // A repeated hint starts afresh with its new time. With A and B waiting, telling A again gives
  // B, A; as an answer it gives A, B. A hint pushed back by an answer keeps the time it had left,
  // since only the first one runs.
  hud.hints = isAnswer ? [hint, ...others] : [...others, hint];
}

const colour = (alpha = 1) => `rgba(255, 196, 92, ${alpha})`;

/** Draws over the picture; every measure grows with it. */
export class HudPainter {
  private readonly words: Words;
  /**
   * Set by draw() together with the size and scale below. The public painting methods read them as
   * well, so draw() must have run before one of them is called alone.
   */
  private ctx!: CanvasRenderingContext2D;
  private w = 0;
  private h = 0;
  private S = 1;

  constructor(words: Words) {
    this.words = words;
  }

  clear(canvas: HTMLCanvasElement): void {
    canvas.getContext('2d')!.clearRect(0, 0, canvas.width, canvas.height);
  }

  draw(canvas: HTMLCanvasElement, game: Game, hud: Hud, dt: number, help: Help): void {
    this.ctx = canvas.getContext('2d')!;
    [this.w, this.h] = [canvas.width, canvas.height];
    // The scale is 1 at 660 by 490 and follows the tighter side: 1320 by 980 gives 2. A small
    // picture of 330 by 245 would give 0.5 but is held at 0.9.
    this.S = Math.max(0.9, Math.min(this.w / 660, this.h / 490)); // What is said is read while one runs.
    this.clear(canvas);
    this.drawFlash(hud, dt);
    this.drawHurt(game, hud, dt);
    // Death hides gauges and crosshair only; messages below go on being shown and ageing.
    if (!game.player.dead) {
      this.drawState(game);
      this.drawAim(game);
    }
    this.drawPickups(hud, dt);
    this.drawHints(hud, dt, help);
    this.drawSaid(hud, dt);
    this.drawLines(hud, dt);
    this.drawTitle(hud, dt);
    if (!help.isLocked && !hud.title) this.note(['Щёлкните, чтобы осмотреться', 'Click to look around'], 0.92, 0.8);
  }

  /**
   * Sizes are given before scaling. This must come before any measureText call, as the measured
   * width depends on the font in force.
   */
  private font(size: number, face = 'Verdana', weight = 'bold'): void {
    this.ctx.font = `${weight} ${size * this.S}px ${face}, 'DejaVu Sans', sans-serif`;
  }

  /**
   * Leaves fillStyle dark, so callers set the colour of their text after calling this.
   */
  box(x: number, y: number, w: number, h: number): void {
    const { ctx } = this;
    ctx.fillStyle = 'rgba(0, 0, 0, 0.38)';
    ctx.beginPath();
    ctx.roundRect(x, y, w, h, 6);
    ctx.fill();
  }

  /**
   * The height is a share of the picture and marks the baseline of the text: 0.92 lies near the
   * bottom edge. The box reaches 14 units above that line and 7 below it.
   */
  private note(text: Line, at: number, alpha: number, size = 11): void {
    const { ctx, S } = this;
    const words = this.words.say(text);
    this.font(size);
    ctx.textAlign = 'center';
    const wide = ctx.measureText(words).width + 24 * S;
    this.box(this.w / 2 - wide / 2, this.h * at - 14 * S, wide, 21 * S);
    ctx.fillStyle = colour(alpha);
    ctx.fillText(words, this.w / 2, this.h * at);
  }

  // ── Where it hurts ──

  drawHurt({ player }: Game, hud: Hud, dt: number): void {
    const { ctx, S } = this;
    // The test also does the ageing, so it must run just once per frame for each entry.
    hud.hurt = hud.hurt.filter((one) => (one.t -= dt) > 0);
    for (const { t, dir } of hud.hurt) {
      if (!dir) continue;
      // Turns a direction in the world into a canvas angle, where -π/2 is the top. At yaw 0, a dir
      // of x 0, z -1 gives -π/2 and the arc stands at the top; x -1, z 0 gives -π, the left side.
      // Subtracting the yaw keeps the arc right as the player turns.
      const angle = -(Math.atan2(-dir.x, -dir.z) - player.yaw) - Math.PI / 2;
      ctx.strokeStyle = `rgba(255, 30, 20, ${t * 0.8})`;
      ctx.lineWidth = 6 * S;
      ctx.beginPath();
      ctx.arc(this.w / 2, this.h / 2, 60 * S, angle - 0.35, angle + 0.35);
      ctx.stroke();
    }
    // The red edge begins below 30 health: at 10 low is 0.2 and the rim gets an opacity of 0.36.
    // Death sets a fixed 0.45, stronger than the 0.3 that a living player can reach at most.
    const low = player.dead ? 0.45 : Math.max(0, 0.3 - player.hp / 100);
    if (low <= 0) return;
    // Fully clear up to 0.3 of the height from the centre, so the middle of the view stays
    // readable.
    const edge = ctx.createRadialGradient(this.w / 2, this.h / 2, this.h * 0.3, this.w / 2, this.h / 2, this.w * 0.62);
    edge.addColorStop(0, 'rgba(140, 0, 0, 0)');
    edge.addColorStop(1, `rgba(140, 0, 0, ${low * 1.8})`);
    ctx.fillStyle = edge;
    ctx.fillRect(0, 0, this.w, this.h);
  }

  private drawFlash(hud: Hud, dt: number): void {
    const { flash, shake } = hud;
    // Comes before the return below, because a shake has to run out even when there is no flash.
    if (shake && (shake.t += dt) > shake.dur) hud.shake = undefined;
    if (!flash) return;
    flash.t += dt;
    if (flash.t >= flash.dur) hud.flash = undefined;
    const [r, g, b] = flash.col.map((value) => Math.round(value * 255));
    // Fades evenly from 0.8: halfway through its time a flash has 0.4. In the frame where it ends
    // the opacity is held at 0, so the overlong t does no harm.
    this.ctx.fillStyle = `rgba(${r}, ${g}, ${b}, ${Math.max(0, 1 - flash.t / flash.dur) * 0.8})`;
    this.ctx.fillRect(0, 0, this.w, this.h);
  }

  // ── What one has ──

  private drawState(game: Game): void {
    const { ctx, S, h, w } = this;
    const { player } = game;
    const gauge = (x: number, label: Line, value: number, isLow: boolean) => {
      this.box(x, h - 58 * S, 104 * S, 44 * S);
      ctx.textAlign = 'left';
      this.font(9);
      ctx.fillStyle = colour(0.75);
      ctx.fillText(this.words.say(label), x + 8 * S, h - 44 * S);
      this.font(24);
      ctx.fillStyle = isLow ? 'rgba(255, 80, 50, 0.95)' : colour(0.95);
      // Rounded up, so that 0.4 health reads 1 and a 0 is not shown while something is left.
      ctx.fillText(`${Math.ceil(value)}`, x + 8 * S, h - 21 * S);
    };
    gauge(14 * S, ['ЗДОРОВЬЕ', 'HEALTH'], player.hp, player.hp < 30);
    if (player.suit) {
      gauge(124 * S, ['КОСТЮМ', 'SUIT'], player.armour, false);
      // With the suit the bar spans both gauges, 14 to 228, and shows aux out of 100; it hides
      // when practically full. Without the suit it is as wide as the health gauge and shows
      // breath, which is already a share from 0 to 1.
      if (player.aux < 99.5) this.bar(14 * S, h - 68 * S, 214 * S, player.aux / 100, player.aux < 20);
    } else if (player.breath < 0.98) this.bar(14 * S, h - 68 * S, 104 * S, player.breath, player.breath < 0.3);
    const { vehicle, cur, held } = player;
    // In a vehicle the speed takes the place of the ammunition, hence the return. The factor 3.6
    // turns metres per second into km/h, so 10 reads 36, and reversing shows no minus.
    if (vehicle) {
      ctx.textAlign = 'right';
      this.font(22);
      ctx.fillStyle = colour(0.9);
      ctx.fillText(
        `${Math.round(Math.abs(vehicle.speed) * 3.6)} ${this.words.say(['км/ч', 'km/h'])}`,
        w - 18 * S,
        h - 22 * S,
      );
      return;
    }
    if (!cur || held?.mode === 'use') return;
    const { clip, left } = ammoOf(game, cur);
    // A weapon with a clip shows the clip large and the rest small at the right. Without a clip
    // the rest is the large number. The 'rpg' adds both: 1 in the clip and 2 left read 3. With
    // neither number the text is empty and a dash is drawn.
    const text =
      clip !== undefined && cur !== 'rpg'
        ? `${clip}`
        : left !== undefined
          ? `${left + (cur === 'rpg' ? (clip ?? 0) : 0)}`
          : '';
    this.box(w - 134 * S, h - 58 * S, 120 * S, 44 * S);
    ctx.textAlign = 'left';
    this.font(9);
    ctx.fillStyle = colour(0.75);
    ctx.fillText(this.words.say(WEAPONS[cur].title).toUpperCase(), w - 126 * S, h - 44 * S);
    this.font(24);
    ctx.fillStyle = clip === 0 ? 'rgba(255, 80, 50, 0.95)' : colour(0.95);
    ctx.fillText(text || '—', w - 126 * S, h - 21 * S);
    if (clip === undefined || cur === 'rpg') return;
    ctx.textAlign = 'right';
    this.font(14);
    ctx.fillText(`${left}`, w - 22 * S, h - 21 * S);
    if (cur === 'pulsar' && player.ammo.balls) ctx.fillText(`● ${player.ammo.balls}`, w - 22 * S, h - 41 * S);
  }

  private bar(x: number, y: number, wide: number, share: number, isLow: boolean): void {
    const { ctx, S } = this;
    this.box(x, y, wide, 6 * S);
    ctx.fillStyle = isLow ? 'rgba(255, 80, 50, 0.9)' : colour(0.8);
    // The inset is 2 real pixels on each side whatever the scale. The share is not limited here,
    // so callers must pass 0 to 1.
    ctx.fillRect(x + 2, y + 2, (wide - 4) * share, 6 * S - 4);
  }

  private drawAim(game: Game): void {
    const { ctx, S } = this;
    const { player } = game;
    const [x, y] = [this.w / 2, this.h / 2];
    // inBeam comes last, so it is only asked with the 'gravgun' in use, nothing held and no
    // vehicle.
    const canTake = player.cur === 'gravgun' && !player.held && !player.vehicle && inBeam(game, 12);
    ctx.strokeStyle = canTake ? 'rgba(255, 220, 140, 0.95)' : 'rgba(255, 230, 180, 0.65)';
    ctx.lineWidth = Math.max(1, 1.4 * S);
    ctx.beginPath();
    const wide = canTake ? 11 : 7;
    // Both halves go into one path, mirrored by side, and are stroked once after the loop.
    // Brackets stand for the 'gravgun' or a held thing and widen from 7 to 11 when something can
    // be taken; otherwise it is a cross with a gap of 4 around the dot.
    for (const side of [-1, 1]) {
      if (player.cur === 'gravgun' || player.held) {
        ctx.moveTo(x + side * wide * S, y - 6 * S);
        ctx.quadraticCurveTo(x + side * (wide + 5) * S, y, x + side * wide * S, y + 6 * S);
      } else {
        ctx.moveTo(x + side * 4 * S, y);
        ctx.lineTo(x + side * 9 * S, y);
        ctx.moveTo(x, y + side * 4 * S);
        ctx.lineTo(x, y + side * 9 * S);
      }
    }
    ctx.stroke();
    ctx.fillStyle = 'rgba(255, 240, 210, 0.85)';
    ctx.fillRect(x - 1, y - 1, 2, 2);
    const { held } = player;
    // Light things get no label: a mass of exactly 20 is still left out.
    if (held?.ent.kind === 'prop' && held.ent.mass > 20) {
      this.font(9);
      ctx.textAlign = 'center';
      ctx.fillStyle = colour(0.55);
      ctx.fillText(
        `${this.words.say(PROPS[held.ent.type].title)}, ${held.ent.mass} ${this.words.say(['кг', 'kg'])}`,
        x,
        y + 34 * S,
      );
    }
  }

  // ── What is told ──

  drawPickups(hud: Hud, dt: number): void {
    const { ctx, S } = this;
    hud.pickups = hud.pickups.filter((one) => (one.t -= dt) > 0);
    this.font(12);
    ctx.textAlign = 'right';
    // The newest stands lowest and older ones 20 units higher each. The list is copied first
    // because reverse() would turn the stored one around every frame.
    for (const [index, { text, t }] of [...hud.pickups].reverse().entries()) {
      ctx.fillStyle = colour(Math.min(1, t));
      ctx.fillText(this.words.say(text), this.w - 18 * S, this.h * 0.55 - index * 20 * S);
    }
  }

  drawHints(hud: Hud, dt: number, { key }: Help): void {
    const { ctx, S } = this;
    const first = hud.hints[0];
    if (!first) return;
    first.t -= dt; // The next one waits until it is read.
    if (first.t <= 0) {
      hud.hints.shift();
      return;
    }
    // Keys are put in before wrapping, since they change the width of the text. A hint with [use]
    // shows whatever key() returns for 'use'.
    const text = this.words.say(first.text).replace(/\[([\w+-]+)\]/g, (_, action: string) => key(action));
    ctx.globalAlpha = Math.min(1, first.t);
    this.font(13);
    ctx.textAlign = 'center';
    const lines = wrap(ctx, text, this.w * 0.9 - 30 * S);
    const wide = Math.max(...lines.map((line) => ctx.measureText(line).width)) + 30 * S;
    // Extra lines push the box upwards: one line starts at 0.65 of the height and is 28 units
    // tall, three start 36 higher and are 64 tall, so the lower edge stays put.
    const top = this.h * 0.65 - (lines.length - 1) * 18 * S;
    this.box(this.w / 2 - wide / 2, top, wide, (10 + lines.length * 18) * S);
    ctx.fillStyle = colour();
    for (const [index, line] of lines.entries()) ctx.fillText(line, this.w / 2, top + (19 + index * 18) * S);
    // Without this reset, everything painted afterwards would be faded along with the hint.
    ctx.globalAlpha = 1;
  }

  private drawSaid(hud: Hud, dt: number): void {
    const { said } = hud;
    if (!said) return;
    said.t -= dt;
    if (said.t <= 0) {
      hud.said = undefined;
      return;
    }
    const { ctx, S } = this;
    // A speaker without an entry in the table is not an error: the words then appear with no name
    // before them.
    const who = speakers[said.speaker];
    const text = `${who ? `${this.words.say(who)}: ` : ''}${this.words.say(said.text)}`;
    this.font(13, 'Verdana', 'normal');
    ctx.textAlign = 'center';
    const lines = wrap(ctx, text, this.w * 0.72);
    const wide = Math.max(...lines.map((line) => ctx.measureText(line).width)) + 24 * S;
    // As with hints, the lower edge stays fixed, here 9 units above 0.86 of the height, however
    // many lines there are. Speech does not fade; it disappears when its time is up.
    const top = this.h * 0.86 - lines.length * 18 * S;
    this.box(this.w / 2 - wide / 2, top - 15 * S, wide, (lines.length * 18 + 6) * S);
    ctx.fillStyle = 'rgba(245, 240, 225, 0.95)';
    for (const [index, line] of lines.entries()) ctx.fillText(line, this.w / 2, top + index * 18 * S);
  }

  private drawLines(hud: Hud, dt: number): void {
    const { ctx, S } = this;
    for (const [name, at] of [
      ['notice', 0.13], // Below the goal, which may be long.
      ['cache', 0.2],
    ] as const) {
      const line = hud[name];
      if (!line) continue;
      line.t -= dt;
      if (line.t <= 0) hud[name] = undefined;
      else this.note(line.text, at, Math.min(1, line.t), name === 'cache' ? 13 : 11);
    }
    const { goal } = hud;
    // An expired goal is only passed over. Unlike notice and cache it stays in the record, with t
    // falling further below zero.
    if (!goal || (goal.t -= dt) <= 0) return;
    ctx.globalAlpha = Math.min(1, goal.t);
    ctx.textAlign = 'left';
    this.font(12);
    const lines = wrap(ctx, `▸ ${this.words.say(goal.text)}`, this.w - 44 * S);
    const wide = Math.max(...lines.map((line) => ctx.measureText(line).width)) + 16 * S;
    this.box(14 * S, 14 * S, wide, (8 + lines.length * 18) * S);
    ctx.fillStyle = colour();
    for (const [index, line] of lines.entries()) ctx.fillText(line, 22 * S, (31 + index * 18) * S);
    ctx.globalAlpha = 1;
  }

  drawTitle(hud: Hud, dt: number): void {
    const { title } = hud;
    if (!title) return;
    title.t += dt;
    if (title.t >= 6) hud.title = undefined;
    // An index without a chapter paints nothing, but by now the title has aged, so it still ends
    // after six seconds.
    const chapter = chapters[title.ch];
    if (!chapter) return;
    const { ctx, S } = this;
    // The shadow would otherwise stay on the context and blur behind everything drawn later;
    // restore() takes it off again.
    ctx.save();
    ctx.shadowColor = `rgba(0, 0, 0, ${titleAlpha(title.t)})`; // Whatever stands behind it, it can be read.
    ctx.shadowBlur = 8 * S;
    ctx.fillStyle = `rgba(240, 240, 240, ${titleAlpha(title.t)})`;
    ctx.textAlign = 'center';
    const middle = this.h * 0.42;
    this.font(34, "'Trebuchet MS'");
    ctx.fillText('RESONANT²', this.w / 2, middle);
    this.font(14, 'Verdana', 'normal');
    ctx.fillText(`${this.words.say(['ГЛАВА', 'CHAPTER'])} ${title.ch + 1}`, this.w / 2, middle + 32 * S);
    this.font(20);
    ctx.fillText(this.words.say(chapter.title).toUpperCase(), this.w / 2, middle + 60 * S);
    ctx.restore();
  }
}

/** Up within a second, down within the last one and a half of six. */
export const titleAlpha = (t: number): number => Math.max(0, Math.min(1, t, (6 - t) / 1.5));

/**
 * Fills each line with as many words as fit, measured in the font set by the caller. A single word
 * wider than the limit is not broken but gets a line to itself. Empty text gives one empty line,
 * so the callers' Math.max over the widths has at least one value.
 */
function wrap(ctx: CanvasRenderingContext2D, text: string, wide: number): string[] {
  const lines: string[] = [];
  let line = '';
  for (const word of text.split(' ')) {
    const longer = line ? `${line} ${word}` : word;
    if (line && ctx.measureText(longer).width > wide) {
      lines.push(line);
      line = word;
    } else line = longer;
  }
  return [...lines, line];
}

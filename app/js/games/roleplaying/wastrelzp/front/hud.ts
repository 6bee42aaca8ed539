/*
 * Paints the amber screen on a 2D canvas from two sources: what events have left here, and what
 * the game and ui hold at the moment of drawing. Events only store notes, experience gains,
 * flashes and speech; draw then ages these and paints what is still alive. It also sets the scale
 * k before anything is painted, and all the parts measure by it. They share one canvas context, so
 * whoever changes its blur or alpha sets it back for the next.
 */
import type { Actor } from '../rules/actor.ts';
import { angDiff, approach, clamp, clock, yawOf } from '../rules/core.ts';
import { compassMarks } from '../rules/quests.ts';
import type { GameEvent } from '../rules/records.ts';
import type { UI } from '../ui.ts';

export const AMBER = 'rgb(255,181,60)';
const unlit = 'rgba(255,181,60,0.12)';
const font = '"Courier New", "Liberation Mono", monospace';
/**
 * A kind that is not listed here is written in AMBER.
 */
const colours: Readonly<Record<string, string>> = {
  warn: '#ff8a5c',
  quest: '#ffe08a',
  level: '#ffe9b0',
  item: '#f2c46a',
  rep: '#ffd27a',
};

/** Whose lines come out of the wrist. */
export const RADIO = 'Радио';
/** Seconds that one needs to read this. */
const lastsOf = (text: string): number => 2.4 + text.length * 0.055;

/** How many pieces of a bar are lit. */
export const litOf = (fraction: number, count: number): number => Math.round(clamp(fraction, 0, 1) * count);

/** An old amber screen over the picture. */
export class Hud {
  readonly g: CanvasRenderingContext2D;
  readonly ui: UI;
  /**
   * Canvas pixels for one unit of the layout. Each draw sets it anew, so a value put here from
   * elsewhere lasts only until then.
   */
  k = 1;
  private notes: { text: string; kind: string; t: number }[] = [];
  private xpPops: { n: number; t: number }[] = [];
  hitFlash = 0;
  /**
   * Set to 1.5 and divided by 1.5 when painted, so the green edge starts at full strength.
   */
  radFlash = 0;
  /** What somebody says aloud, over his head or on the radio. */
  private said: { text: string; who: string; by: Actor | undefined; t: number } | undefined;
  /**
   * While this is false nothing is painted, but notes and speech go on ageing.
   */
  isShown = true;

  constructor(ui: UI, canvas: HTMLCanvasElement) {
    this.ui = ui;
    this.g = canvas.getContext('2d')!;
  }

  onEvent({ t, text = '', kind = 'info', n = 0, a, id }: GameEvent): void {
    if (t === 'msg') this.notes.push({ text, kind, t: 0 });
    if (t === 'xp') this.xpPops.push({ n, t: 0 });
    if (t === 'hurt' && a?.isPlayer) this.hitFlash = Math.min(1, this.hitFlash + 0.5);
    if (t === 'rads' && a?.isPlayer) this.radFlash = 1.5;
    // Nobody talks the radio down, unless he is in a fight.
    if (t === 'bark' && a && (a.combat || !this.hearsRadio)) this.say(a.name, text, a);
    // Whoever goes out of the door hears no more of what was said behind it.
    if (t === 'cell' && this.said?.by && this.said.by.cell !== id) this.said = undefined;
    // One event adds at most one note, so dropping a single one is enough to keep six.
    if (this.notes.length > 6) this.notes.shift();
  }
  /**
   * A line stays in said after its time has run out, so its age must be compared here as well. A
   * radio line of 40 letters holds others back for 2.4 + 2.2 = 4.6 seconds.
   */
  private get hearsRadio(): boolean {
    return this.said?.who === RADIO && this.said.t < lastsOf(this.said.text);
  }
  /** Nothing of another game or of the time before stands here any more. */
  clear(): void {
    this.notes = [];
    this.xpPops = [];
    this.said = undefined;
  }
  /**
   * Replaces whatever was being said and starts the time again. A line given without an actor is
   * not cut off by a change of cell.
   */
  say(who: string, text: string, by?: Actor): void {
    this.said = { who, text, by, t: 0 };
  }

  /**
   * Draws count separate pieces and rounds to whole ones: a third of 20 lights 7. A direction of 0
   * or less lights them from the right end.
   */
  bar(
    [x, y, w, h]: readonly [x: number, y: number, width: number, height: number],
    fraction: number,
    count = 20,
    colour = AMBER,
    direction = 1,
  ): void {
    const { g, k } = this;
    // A count of 0 would divide by zero in the next lines, so it becomes 20.
    const n = count || 20;
    const gap = 2 * k;
    const wide = (w - gap * (n - 1)) / n;
    const lit = litOf(fraction, n);
    g.shadowColor = 'rgba(255,150,30,0.6)';
    g.shadowBlur = 5 * k;
    for (let i = 0; i < n; i++) {
      const isLit = direction > 0 ? i < lit : i >= n - lit;
      g.fillStyle = isLit ? colour : unlit;
      g.fillRect(x + i * (wide + gap), y, wide, h);
    }
    g.shadowBlur = 0;
  }

  crosshair(width: number, height: number): void {
    const { g, k, ui } = this;
    // In first person the cross is full up to an aim of 0.3, half gone at 0.55 and away from 0.8
    // on, when one looks along the barrel. From behind it stays.
    const fade = ui.eyes.view.third ? 1 : 1 - clamp((ui.eyes.aim - 0.3) / 0.5, 0, 1);
    if (fade <= 0) return;
    // The gap follows the spread but is never under 6 units before aiming; from behind, full aim
    // draws it in to 0.6 of that.
    const gap = Math.max(6, ui.spreadPx ?? 10) * k * (ui.eyes.view.third ? 1 - 0.4 * ui.eyes.aim : 1);
    g.globalAlpha = fade;
    g.strokeStyle = AMBER;
    g.lineWidth = 1.5 * k;
    g.shadowColor = 'rgba(255,150,30,0.7)';
    g.shadowBlur = 4 * k;
    g.beginPath();
    for (const [dx, dy] of [
      [1, 0],
      [-1, 0],
      [0, 1],
      [0, -1],
    ] as const) {
      g.moveTo(width / 2 + dx * gap, height / 2 + dy * gap);
      g.lineTo(width / 2 + dx * (gap + 6 * k), height / 2 + dy * (gap + 6 * k));
    }
    g.stroke();
    g.shadowBlur = 0;
    g.globalAlpha = 1;
  }

  /**
   * Measures with whatever font the context has, so the caller must set g.font first. A single
   * word wider than the limit is not broken but gets a line of its own, and an empty text gives no
   * lines.
   */
  wrap(text: string, most: number): string[] {
    const lines: string[] = [];
    let line = '';
    for (const word of text.split(' ')) {
      const longer = line ? `${line} ${word}` : word;
      if (line && this.g.measureText(longer).width > most) {
        lines.push(line);
        line = word;
      } else line = longer;
    }
    if (line) lines.push(line);
    return lines;
  }

  /**
   * Only size is multiplied by k here; x and y must already be in canvas pixels. The rim is
   * stroked before the fill, or it would cover the letters.
   */
  private write(
    text: string,
    x: number,
    y: number,
    size: number,
    {
      align = 'left',
      colour = AMBER,
      alpha = 1,
      bold = false,
    }: { align?: CanvasTextAlign; colour?: string; alpha?: number; bold?: boolean },
  ): void {
    const { g, k } = this;
    g.font = `${bold ? 'bold ' : ''}${Math.round(size * k)}px ${font}`;
    g.textAlign = align;
    g.textBaseline = 'middle';
    // A dark rim keeps words readable before a bright sky or a red apron.
    g.globalAlpha = alpha * 0.7;
    g.strokeStyle = 'rgb(18,10,2)';
    g.lineJoin = 'round';
    g.lineWidth = 3.4 * k;
    g.strokeText(text, x, y);
    g.globalAlpha = alpha;
    g.fillStyle = colour;
    g.shadowColor = 'rgba(255,150,30,0.5)';
    g.shadowBlur = 3 * k;
    g.fillText(text, x, y);
    g.shadowBlur = 0;
    g.globalAlpha = 1;
  }

  draw(dt: number): void {
    const { g, ui } = this;
    const { width, height } = g.canvas;
    // A canvas 620 high gives 1 and one of 1240 gives 2; the limits keep letters legible on small
    // ones and modest on huge ones.
    this.k = clamp(height / 620, 0.7, 2.6);
    g.clearRect(0, 0, width, height);
    // Comes before the early return, so old notes run out even while nothing is shown.
    this.age(dt);
    const { game } = ui;
    if (!game || !this.isShown || ui.mode === 'title') return;
    this.flashes(width, height);
    if (ui.eyes.scoped) this.scope(width, height);
    if (ui.mode === 'play' || ui.mode === 'targex') {
      if (!ui.eyes.scoped) this.crosshair(width, height);
      this.vitals(width, height);
      this.compass(width);
      this.target(width, height);
      this.offer(width, height);
    }
    this.list(width, height);
    this.speech(width, height);
  }

  private age(dt: number): void {
    for (const one of [...this.notes, ...this.xpPops]) one.t += dt;
    if (this.said) this.said.t += dt;
    // These limits match the fading in list, where a note reaches alpha 0 at 7 and a gain at 2.2.
    // Change them together, or the text will vanish abruptly.
    this.notes = this.notes.filter(({ t }) => t < 7);
    this.xpPops = this.xpPops.filter(({ t }) => t < 2.2);
    this.hitFlash = approach(this.hitFlash, 0, dt * 1.8);
    this.radFlash = approach(this.radFlash, 0, dt);
  }

  private flashes(width: number, height: number): void {
    const { g } = this;
    // The glow begins at 0.35 of the height from the centre, so the middle of the picture stays
    // clear.
    const edge = (colour: string, strength: number) => {
      if (strength <= 0) return;
      const glow = g.createRadialGradient(width / 2, height / 2, height * 0.35, width / 2, height / 2, width * 0.66);
      glow.addColorStop(0, 'rgba(0,0,0,0)');
      glow.addColorStop(1, colour);
      g.globalAlpha = Math.min(1, strength);
      g.fillStyle = glow;
      g.fillRect(0, 0, width, height);
      g.globalAlpha = 1;
    };
    const { player } = this.ui.game!;
    // Below a quarter of his health the living player keeps a steady 0.35 of red, and a fresh hit
    // adds to it.
    edge('rgba(170,20,10,0.75)', this.hitFlash + (player.hp < player.hpMax * 0.25 && !player.dead ? 0.35 : 0));
    edge('rgba(120,190,60,0.5)', this.radFlash / 1.5);
  }

  private scope(width: number, height: number): void {
    const { g, k } = this;
    const r = Math.min(width, height) * 0.42;
    g.fillStyle = 'rgb(6,5,4)';
    g.beginPath();
    g.rect(0, 0, width, height);
    // The circle runs against the direction of the rectangle, which cuts it out as a hole. Drawn
    // the same way round, it would be filled too and hide the view.
    g.arc(width / 2, height / 2, r, 0, 2 * Math.PI, true);
    g.fill();
    g.strokeStyle = 'rgba(10,8,6,0.9)';
    g.lineWidth = 1.4 * k;
    g.beginPath();
    g.moveTo(width / 2 - r, height / 2);
    g.lineTo(width / 2 + r, height / 2);
    g.moveTo(width / 2, height / 2);
    g.lineTo(width / 2, height / 2 + r);
    g.stroke();
  }

  private vitals(width: number, height: number): void {
    const { g, k, ui } = this;
    const { player, hardcore, needs, time } = ui.game!;
    const [left, low, wide] = [22 * k, height - 40 * k, 190 * k];
    // One's own hands are as light as the letters.
    g.fillStyle = 'rgba(14,8,2,0.6)';
    const plate = wide + 40 * k;
    g.fillRect(left - 8 * k, low - 12 * k, plate, 38 * k);
    // This plate is taller than the left one because the weapon's name and the ammunition stand
    // above the bar.
    g.fillRect(width - left + 8 * k - plate, low - 50 * k, plate, 76 * k);
    this.write('ЗДР', left, low, 12, { bold: true });
    this.bar(
      [left + 32 * k, low - 5 * k, wide, 10 * k],
      player.hp / player.hpMax,
      20,
      player.hp < player.hpMax * 0.3 ? '#ff6a3c' : AMBER,
    );
    this.write('ОД', width - left, low, 12, { align: 'right', bold: true });
    // With -1 the lit pieces stay beside the label on the right, and the bar empties from its left
    // end.
    this.bar([width - left - 24 * k - wide, low - 5 * k, wide, 10 * k], player.ap / player.sheet.apMax, 20, AMBER, -1);
    if (player.rads > 30)
      this.write(`РАД ${Math.round(player.rads)}`, left, low - 18 * k, 11, {
        colour: player.rads >= 200 ? '#b8e04a' : AMBER,
      });
    const weapon = player.weapon();
    const entry = player.equip.weapon;
    // A weapon with a magazine shows what is loaded and what player.count gives for its ammo, a
    // thrown one how many are left. For the others the text is empty and nothing is written.
    const ammo = weapon.mag
      ? `${entry?.loaded ?? 0} / ${player.count(weapon.ammo ?? '')}`
      : weapon.thrown
        ? `× ${entry?.n ?? 0}`
        : '';
    this.write(player.holstered ? 'убрано' : weapon.name, width - left, low - 20 * k, 12, {
      align: 'right',
      alpha: 0.9,
    });
    if (ammo) this.write(ammo, width - left, low - 37 * k, 17, { align: 'right', bold: true });
    this.write(clock(time), left + 32 * k, low + 16 * k, 12, {});
    if (player.sheet.pendingSkill > 0 || player.sheet.pendingPerk > 0)
      this.write('Вы подросли: Tab', width - left, low + 16 * k, 11, { align: 'right', alpha: 0.9 });
    if (hardcore) {
      const short = [
        ['ГОЛОД', needs.food],
        ['ЖАЖДА', needs.water],
        ['УСТАЛ', needs.slp],
      ] as const;
      // Each need keeps its own place by its index, so a hidden one leaves a gap and the others
      // don't move. A value of 250 is still hidden, 260 shows as 26%, and above 700 it turns red.
      for (const [at, [name, value]] of short.entries())
        if (value > 250)
          this.write(`${name} ${Math.round(value / 10)}%`, left + (82 + at * 80) * k, low + 16 * k, 11, {
            colour: value > 700 ? '#ff8a5c' : AMBER,
          });
    }
    const stealth = ui.stealthState();
    if (stealth)
      this.write(stealth.label, width / 2, 62 * k, 14, {
        align: 'center',
        bold: true,
        colour: stealth.danger ? '#ff6a3c' : AMBER,
      });
  }

  private compass(width: number): void {
    const { g, k, ui } = this;
    const { player } = ui.game!;
    const [wide, y] = [Math.min(width * 0.5, 460 * k), 26 * k];
    const left = (width - wide) / 2;
    // Radians of the horizon that fit on the strip, about 126 degrees.
    const span = 2.2;
    // Gives the x of a direction, or undefined beyond 1.1 radians to either side of the camera. On
    // a strip 460 wide, something 0.55 to the right stands 115 from the middle.
    const at = (yaw: number) => {
      const off = angDiff(ui.eyes.cam.yaw, yaw);
      return Math.abs(off) > span / 2 ? undefined : width / 2 + (off / span) * wide;
    };
    g.strokeStyle = 'rgba(255,181,60,0.55)';
    g.lineWidth = k;
    g.beginPath();
    g.moveTo(left, y + 9 * k);
    g.lineTo(left + wide, y + 9 * k);
    for (let n = 0; n < 24; n++) {
      const x = at((n * Math.PI) / 12);
      if (x === undefined) continue;
      g.moveTo(x, y + 9 * k);
      // A tick stands at every 15 degrees; each sixth falls under a letter and is the shorter one.
      g.lineTo(x, y + (n % 6 ? 5 : 2) * k);
    }
    g.stroke();
    for (const [name, yaw] of [
      ['С', 0],
      ['В', Math.PI / 2],
      ['Ю', Math.PI],
      ['З', -Math.PI / 2],
    ] as const) {
      const x = at(yaw);
      if (x !== undefined) this.write(name, x, y - 5 * k, 13, { align: 'center', bold: true });
    }
    // Only the named mark closest to the middle, and within 26 units of it, gets its name written,
    // so names never overlap.
    let nearest: { name: string; off: number } | undefined;
    for (const { x: mx, z: mz, kind, col, name } of compassMarks(ui.game!)) {
      const x = at(yawOf(mx - player.x, mz - player.z));
      if (x === undefined) continue;
      const size = (kind === 'quest' ? 6 : kind === 'loc' ? 4 : 3) * k;
      g.fillStyle = kind === 'enemy' ? '#ff5a3c' : kind === 'quest' ? '#fff0b8' : (col ?? AMBER);
      g.beginPath();
      if (kind === 'loc') g.rect(x - size, y + 14 * k - size, 2 * size, 2 * size);
      else if (kind === 'quest') {
        g.moveTo(x, y + 20 * k);
        g.lineTo(x - size, y + 10 * k);
        g.lineTo(x + size, y + 10 * k);
      } else g.arc(x, y + 14 * k, size, 0, 7);
      g.fill();
      const off = Math.abs(x - width / 2);
      if (name && off < 26 * k && (!nearest || off < nearest.off)) nearest = { name, off };
    }
    if (nearest) this.write(nearest.name, width / 2, y + 28 * k, 11, { align: 'center', alpha: 0.85 });
  }

  private target(width: number, height: number): void {
    const { target, offer } = this.ui;
    if (!target) return;
    const { k } = this;
    const y = height * 0.5 + 52 * k;
    // The offer is written a little lower, and when it already ends with this name the name is not
    // written twice.
    if (!offer.endsWith(target.name))
      this.write(target.name, width / 2, y, 13, { align: 'center', colour: target.hostile ? '#ff7a50' : AMBER });
    // A fraction of 0 still draws an unlit bar; only a target without one has no bar.
    if (target.hpFrac !== undefined)
      this.bar([width / 2 - 55 * k, y + 11 * k, 110 * k, 6 * k], target.hpFrac, 16, target.hostile ? '#ff7a50' : AMBER);
  }

  private offer(width: number, height: number): void {
    const { offer } = this.ui;
    if (offer) this.write(offer, width / 2, height * 0.5 + 92 * this.k, 14, { align: 'center', bold: true });
  }

  private list(width: number, height: number): void {
    const { g, k } = this;
    let y = 82 * k;
    for (const { text, kind, t } of this.notes) {
      // Set before wrap measures, and at the size that write will use, or the lines would break in
      // the wrong places.
      g.font = `${Math.round(13 * k)}px ${font}`;
      // Appears within 0.2 seconds and fades over about the last 0.8: at 6.5 the alpha is 0.6.
      const alpha = Math.min(1, t * 5, (7 - t) * 1.2);
      for (const line of this.wrap(text, width * 0.36)) {
        this.write(line, 22 * k, y, 13, { colour: colours[kind] ?? AMBER, alpha });
        y += 17 * k;
      }
      y += 4 * k;
    }
    // Each gain rises by 26 units a second and fades during its last second.
    for (const { n, t } of this.xpPops)
      this.write(`+${n} опыта`, width / 2, height * 0.42 - t * 26 * k, 14, {
        align: 'center',
        alpha: Math.min(1, 2.2 - t),
        bold: true,
      });
  }

  private speech(width: number, height: number): void {
    const { said, g, k, ui } = this;
    if (!said || ui.mode !== 'play') return;
    const life = lastsOf(said.text);
    if (said.t > life) return;
    g.font = `${Math.round(15 * k)}px ${font}`;
    const lines = this.wrap(`${said.who}: ${said.text}`, width * 0.62);
    // Lines are stacked upwards from a fixed foot: the last stands 92 units above the lower edge,
    // and of two the first stands at 111. So a longer speech grows up into the picture, not off
    // the screen.
    for (const [at, line] of lines.entries())
      this.write(line, width / 2, height - (92 + (lines.length - 1 - at) * 19) * k, 15, {
        align: 'center',
        alpha: Math.min(1, (life - said.t) * 2),
        colour: '#ffe3b0',
      });
  }
}

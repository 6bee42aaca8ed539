/*
 * Turns the state of a game into the pixels of one frame of 320 by 200: the view into the maze,
 * the border around it and the status bar below. `prepare` can be stepped through before a floor
 * is shown, so that its pictures and light are ready. For each view, `drawView` gathers the
 * sprites, has the `View3D` draw them with the maze, and lays the weapon and then a tint over the
 * result. The rectangle set by `setViewSize` is shared by border, weapon and tint.
 */
import { type FontName, fonts } from '#lib/pixel-font.ts';
import { type Colour, hex, Picture, rgb } from '#lib/pixels.ts';
import { actorSprites } from '../art/actor-frames.ts';
import { digits, faces, misc } from '../art/busts.ts';
import { staticSprites } from '../art/statics.ts';
import { buildTextures } from '../art/textures.ts';
import { weaponSprites } from '../art/weapons.ts';
import { PLAYER } from '../data/constants.ts';
import { ENEMIES, type EnemyType } from '../data/enemies.ts';
import { WEAPONS } from '../data/things.ts';
import { TEXTURES } from '../data/walls.ts';
import { wrapAngle } from '../rules/directions.ts';
import type { Game } from '../rules/game.ts';
import type { Level } from '../rules/level.ts';
import type { Actor } from '../rules/records.ts';
import { fizzleOrder, SH, SW } from './screen.ts';
import { paintSurroundings } from './surroundings.ts';
import { type Sprite, View3D } from './view3d.ts';

/**
 * The bar fills the 40 rows from here to the bottom of the screen.
 */
export const STATUS_TOP = 160;

const PANEL = rgb(0, 24, 84);
const PANEL_LIGHT = rgb(64, 104, 184);
const PANEL_DARK = rgb(0, 8, 40);
const LABEL = rgb(152, 188, 240);
const FRAME = rgb(0, 56, 56);

/** Captions of the status bar. */
interface StatusTexts {
  floor: string;
  score: string;
  lives: string;
  health: string;
  ammo: string;
}

/** These shine by themselves, whatever the light of the floor. */
const shining = new Set(['lamp', 'brazier', 'chandelier', 'lantern']);

/** Owns the frame buffer and all pictures, and draws the game into it. */
export class Renderer extends Picture {
  readonly tex = buildTextures();
  readonly statics = staticSprites();
  readonly weapons = weaponSprites();
  readonly faces = faces();
  readonly digits = digits();
  readonly misc = misc();
  /** None at 0, then the textures in the order of a level's wall codes. */
  readonly texList: readonly (Picture | undefined)[];
  /** The view, a part of the screen above the status bar. */
  vx = 0;
  vy = 0;
  vw = 0;
  vh = 0;
  private readonly maze: View3D;
  private readonly sprites: Sprite[] = [];
  /** Entries of the sprite list, used again in every frame. */
  private readonly kept: Sprite[] = [];

  constructor() {
    super(SW, SH);
    const { tex } = this;
    const list: (Picture | undefined)[] = [undefined];
    for (const [index, name] of TEXTURES.entries()) {
      // A getter reads the texture when its code is asked for, not now. Places are shifted by one
      // because code 0 stands for no wall texture.
      Object.defineProperty(list, index + 1, { get: () => tex[name], enumerable: true });
    }
    this.texList = list;
    // The `View3D` receives this renderer while the view still measures 0 by 0; the size follows
    // in the next step.
    this.maze = new View3D(this);
    this.setViewSize(19);
  }

  /** The frame: a packed colour for each pixel, row by row. */
  get fb(): Uint32Array {
    return this.px;
  }

  fill(x: number, y: number, w: number, h: number, colour: Colour): void {
    this.rect(x, y, w, h, colour);
  }

  /**
   * The same array comes back on each call, so callers must not change it.
   */
  fizzleOrder(): Uint32Array {
    return fizzleOrder();
  }

  textWidth(text: string, font: FontName = 'small'): number {
    return fonts[font].measure(text);
  }

  /** `y` is the first row of a capital; with a shadow colour the text stands out from any ground. */
  text(
    text: string,
    x: number,
    y: number,
    colour: Colour,
    font: FontName = 'small',
    align: 'left' | 'center' = 'left',
    shadow?: Colour,
  ): void {
    fonts[font].draw(this, text, x, y, colour, { align, shadow });
  }

  /** From 4, a peephole, to 20, the whole width. */
  setViewSize(n: number): void {
    // Size 19 gives 304 by 152 at (8, 4), size 20 gives 320 by 160 at (0, 0). Any whole `n` up to
    // 20 leaves whole margins, which the pixel loops rely on.
    this.vw = Math.min(SW, n * 16);
    this.vh = Math.min(STATUS_TOP, n * 8);
    this.vx = (SW - this.vw) / 2;
    this.vy = (STATUS_TOP - this.vh) / 2;
  }

  drawBorder(): void {
    const { vx, vy, vw, vh } = this;
    if (vw === SW) return;
    this.rect(0, 0, SW, vy, FRAME);
    this.rect(0, vy + vh, SW, STATUS_TOP - vy - vh, FRAME);
    this.rect(0, vy, vx, vh, FRAME);
    this.rect(vx + vw, vy, SW - vx - vw, vh, FRAME);
    // The bevel lies one pixel outside the view and comes last, or the rectangles would paint over
    // it.
    this.bevel(vx - 1, vy - 1, vw + 2, vh + 2, rgb(0, 20, 20), rgb(40, 116, 116));
  }

  drawView(game: Game, { noWeapon = false } = {}): void {
    this.maze.draw(game, this.collectSprites(game));
    if (!noWeapon) this.drawWeapon(game);
    // The tint mixes with what the frame already holds, so it must follow maze and weapon, and
    // come once per drawing; a second pass would deepen it.
    this.drawFlashes(game);
  }

  /** Makes one picture after the other that a floor will show. */
  *prepare(level: Level): Generator {
    yield* paintSurroundings(level);
    this.maze.lightLevel(level);
    yield;
    // Enemies that a placed one can spawn are included, but only one step deep: what a spawned
    // enemy spawns in turn is not followed.
    const types = new Set(level.placements.flatMap(({ type }) => [type, ENEMIES[type].spawn ?? type]));
    const names = new Set([...level.statics.map(({ spr }) => spr), 'clip2', 'mg']);
    for (const code of new Set(level.wall)) yield this.texList[code];
    for (const name of names) yield this.statics[name];
    // One picture per step gives control back to the caller in between, so the work can be spread
    // over time.
    for (const set of [this.weapons, this.faces, ...[...types].map(actorSprites)]) {
      for (const name of Object.keys(set)) yield set[name];
    }
  }

  actorPicture(type: EnemyType | 'brannoc', name: string): Picture {
    return actorSprites(type)[name]!;
  }

  // Sprites

  actorFrame(actor: Actor, { px, py }: Game): Picture | undefined {
    // The first case that fits wins: dead, ghost, running animation, then standing or walking. An
    // animation picture that the set lacks is replaced by `shoot1`.
    const set = actorSprites(actor.type);
    const { def, state, anim, variant, walkFrame, dir } = actor;
    if (state === 'dead') return set.dead;
    if (def.ghost) return set[`w${walkFrame % 2}_${variant % 4}`];
    if (anim) return set[anim[actor.frame]![0]] ?? set.shoot1;
    const f = state === 'stand' ? -1 : walkFrame;
    if (!def.rot) return set[`w${Math.max(0, f)}`];
    const toViewer = Math.atan2(py - actor.y, px - actor.x);
    // `dir` counts eighths of a turn; above 7 there is no heading and the actor faces the viewer.
    const turned = dir > 7 ? 0 : wrapAngle(toViewer - (dir * Math.PI) / 4);
    // Adding 8 keeps the remainder from being negative. With `dir` 2 and the player straight along
    // positive x, the turn is minus a quarter, so -2 becomes rotation 6.
    const rotation = (Math.round(turned / (Math.PI / 4)) + 8) % 8;
    return set[f < 0 ? `s${rotation}` : `w${f}_${rotation}`];
  }

  /**
   * Refills one list with entries from `kept`, so the result holds only until the next call. New
   * entries are made only when a frame has more sprites than any before it.
   */
  collectSprites(game: Game): Sprite[] {
    const { statics, sprites } = this;
    let count = 0;
    sprites.length = 0;
    const add = (x: number, y: number, pic: Picture | undefined, glows: boolean, actor?: Actor) => {
      if (!pic) return;
      const sprite = (this.kept[count++] ??= { x, y, pic, glows, depth: 0, aside: 0 });
      sprite.x = x;
      sprite.y = y;
      sprite.pic = pic;
      sprite.glows = glows;
      // Set even when undefined, or a reused entry would still carry the actor of an earlier
      // frame.
      sprite.actor = actor;
      sprites.push(sprite);
    };
    for (const { x, y, spr, active } of game.level.statics) {
      // Statics stand on whole tiles, and the half moves them to the middle; actors and
      // projectiles bring exact positions.
      if (active) add(x + 0.5, y + 0.5, statics[spr], shining.has(spr));
    }
    for (const actor of game.actors) add(actor.x, actor.y, this.actorFrame(actor, game), false, actor);
    for (const { x, y, kind, t } of game.projectiles) {
      // Bit 3 of `t` swaps the two fire pictures every 8 counts: 7 gives `fire0`, 8 gives `fire1`,
      // 16 gives `fire0` again.
      add(x, y, statics[kind === 'fireball' ? `fire${(t >> 3) & 1}` : kind], true);
    }
    for (const { x, y, seq, f } of game.effects) add(x, y, statics[seq[f] ?? ''], true);
    return sprites;
  }

  drawWeapon(game: Game): void {
    if (game.mode !== 'play' && game.mode !== 'exit') return;
    const { px: fb, vx, vy, vw, vh } = this;
    const pic = this.weapons[`${WEAPONS[game.weapon]!.id}${game.weaponFrame}`]!;
    // The picture of 64 by 64 is stretched to a square as high as the view, centred across it. At
    // a height of 152, row 75 reads picture row 31.
    const size = vh;
    const left = vx + Math.floor(vw / 2) - Math.floor(size / 2);
    const top = vy + vh - size;
    for (let i = 0; i < size; i++) {
      const row = Math.min(63, Math.floor((i * 64) / size)) * 64;
      for (let j = Math.max(0, vx - left); j < size && left + j < vx + vw; j++) {
        const colour = pic.px[row + Math.min(63, Math.floor((j * 64) / size))]!;
        // Colour 0 is see-through and leaves the maze as it is.
        if (colour) fb[(top + i) * SW + left + j] = colour;
      }
    }
  }

  /**
   * Only one tint applies at a time: death goes before damage, and damage before a bonus. The red
   * of death starts at 0.2 and reaches its limit of 0.55 after 56 tics.
   */
  drawFlashes({ mode, damageFlash, bonusFlash, dyingTics }: Game): void {
    if (mode === 'dying' || mode === 'dead' || mode === 'fizzling') {
      this.tintView(200, 0, 0, Math.min(0.55, 0.2 + dyingTics / 160));
    } else if (damageFlash > 0) {
      this.tintView(255, 0, 0, Math.min(0.6, 0.55 * damageFlash));
    } else if (bonusFlash > 0) {
      this.tintView(255, 236, 160, 0.28 * bonusFlash);
    }
  }

  /** Mixes a colour into the whole view. */
  tintView(r: number, g: number, b: number, k: number): void {
    const { px: fb, vx, vy, vw, vh } = this;
    const keep = 1 - k;
    for (let row = vy; row < vy + vh; row++) {
      for (let at = row * SW + vx, end = at + vw; at < end; at++) {
        // Red sits in the lowest byte, then green, then blue. A red of 100 mixed with 200 at `k`
        // 0.5 becomes 150; `k` must stay within 0 and 1.
        const old = fb[at]!;
        fb[at] = rgb((old & 255) * keep + r * k, ((old >> 8) & 255) * keep + g * k, ((old >> 16) & 255) * keep + b * k);
      }
    }
  }

  // The status bar

  drawStatusBar(game: Game, texts: StatusTexts): void {
    this.rect(0, STATUS_TOP, SW, 40, PANEL);
    this.bevel(0, STATUS_TOP, SW, 40, PANEL_LIGHT, PANEL_DARK);
    const pane = (x: number, w: number, label: string) => {
      this.bevel(x, STATUS_TOP + 3, w, 34, PANEL_DARK, PANEL_LIGHT);
      this.text(label, x + w / 2, STATUS_TOP + 7, LABEL, 'tiny', 'center');
    };
    const { floor, score, lives, health, ammo } = texts;
    pane(3, 34, floor);
    pane(39, 62, score);
    pane(103, 30, lives);
    pane(171, 46, health);
    pane(219, 34, ammo);
    // Floors count from 0 in the game and from 1 on the bar.
    this.number(game.floor + 1, 20);
    this.number(game.score, 70);
    this.number(Math.max(0, game.lives), 118);
    // The middle of this pane is 194; the number sits 4 further left to leave room for the percent
    // sign.
    this.number(game.health, 190);
    this.text('%', 205, STATUS_TOP + 19, hex('#e0e0e0'));
    this.number(game.ammo, 236);
    this.drawFace(game);
    this.bevel(255, STATUS_TOP + 3, 12, 34, PANEL_DARK, PANEL_LIGHT);
    if (game.keys[0]) this.blit(this.misc.key1!, 257, STATUS_TOP + 4);
    if (game.keys[1]) this.blit(this.misc.key2!, 257, STATUS_TOP + 20);
    this.bevel(269, STATUS_TOP + 3, 48, 34, PANEL_DARK, PANEL_LIGHT);
    this.blit(this.weapons[`${WEAPONS[game.weapon]!.id}_icon`]!, 269, STATUS_TOP + 8);
  }

  /** A whole number, centred in its pane. */
  private number(value: number, middle: number): void {
    const text = String(value);
    // Digits are 8 apart, so 4 for each is half the width: 100 around 190 starts at 178 and ends
    // before 202.
    let x = Math.round(middle - text.length * 4);
    for (const digit of text) {
      this.blit(this.digits[digit]!, x, STATUS_TOP + 16);
      x += 8;
    }
  }

  private drawFace(game: Game): void {
    this.rect(135, STATUS_TOP + 3, 34, 34, rgb(12, 12, 24));
    this.bevel(135, STATUS_TOP + 3, 34, 34, PANEL_DARK, PANEL_LIGHT);
    this.blit(this.faces[this.faceName(game)]!, 139, STATUS_TOP + 4);
  }

  private faceName({ health, time, bonusFlash, invulnerable, hideInvulnerable }: Game): string {
    if (health <= 0) return 'dead';
    // Seven steps from 0, unhurt, to 6, nearly dead; half of `maxHealth` gives 3. Health above the
    // maximum would give a negative step and a name outside this range.
    const level = Math.min(6, Math.floor(((PLAYER.maxHealth - health) * 7) / PLAYER.maxHealth));
    if (invulnerable && !hideInvulnerable) return `invuln${level}`;
    if (bonusFlash > 0.5) return 'grin';
    // The second number changes every 55 counts of `time` and repeats after 440: at 60 the entry
    // is -1, so an unhurt face is `f0_-1`.
    return `f${level}_${[0, -1, 0, 1, 0, 0, 1, -1][Math.floor(time / 55) % 8]}`;
  }
}

/*
 * Draws the whole overlay on a 2D canvas: damage, crosshair, prompts, body and weapon plates,
 * compass, messages, news, banners and speech. Text comes in through pushMsg, tell, announce and
 * teach, is aged by age and is only read by the drawing methods, so age must be called with the
 * elapsed seconds for anything to fade or leave. The draw method sets the size and the scale that
 * its helpers share, then calls them from back to front. Icons and faces may not be loaded yet;
 * they are queued and the frame goes on without them.
 */
import { readingTime } from '#kits/games/bubbles.ts';
import { clamp } from '#lib/numbers.ts';
import type { Actor, News } from '../../records.ts';
import { hostileToPlayer } from '../../rules/actors.ts';
import { countItem, weaponStats } from '../../rules/bag.ts';
import { away, formatClock, wrapAngle } from '../../rules/clock.ts';
import { isSheltered, STORM, shelterNear, WARNING } from '../../rules/emission.ts';
import type { Game } from '../../rules/game.ts';
import { activeWeapon } from '../../rules/hands.ts';
import { CALIBRES } from '../../rules/items.ts';
import { hitActors } from '../../rules/shots.ts';
import { questList } from '../../rules/story.ts';
import type { Action } from '../front/controls.ts';
import * as icons from '../icons/icons.ts';
import type { Assets } from '../panels/assets.ts';
import { senderLook } from '../panels/senders.ts';
import { drawGlyph, type GlyphName } from '../skin/glyphs.ts';
import { imageToCanvas, segBar } from '../skin/paint.ts';
import { hintsFor } from './hints.ts';
import { messageGlyph } from './messages.ts';
import { countLines, drawPlate, drawScope, font, hudLabel, wrap } from './pieces.ts';

type Pen = CanvasRenderingContext2D;

/**
 * One line of the log; t is its age in seconds, compared with the reading time of its text.
 */
interface Message {
  text: string;
  colour: string;
  t: number;
}

/**
 * What the HUD cannot learn from the game itself and gets anew with each draw.
 */
export interface Seen {
  /** Where a point of the land stands on the picture, in parts of its width and height. */
  project(x: number, y: number, z: number): { x: number; y: number; far: number } | undefined;
  /** What stands on the key. */
  key(action: Action): string;
  /**
   * From 3 upwards the scope replaces the crosshair.
   */
  zoom: number;
  /**
   * Opacity of the pale wash over the picture, capped at 0.6.
   */
  flash: number;
  showsHints: boolean;
  torch: boolean;
}

/**
 * Clockwise from north in steps of 45 degrees; drawCompass relies on this order.
 */
const compassLetters = ['С', 'СВ', 'В', 'ЮВ', 'Ю', 'ЮЗ', 'З', 'СЗ'];
/**
 * Minutes and seconds, rounded down: 75.9 gives 1:15.
 */
const clock = (seconds: number) => `${Math.floor(seconds / 60)}:${String(Math.floor(seconds % 60)).padStart(2, '0')}`;

/** Seconds that a message stands: long ones are read in the middle of something. */
const timeFor = readingTime(1 / 14, 6, 2);

/** What is written and drawn over the picture. It keeps what the rules have said for a while. */
export class Hud {
  private messages: Message[] = [];
  /**
   * A queue: only the first is shown and ages, the others wait with shown at 0.
   */
  private readonly news: (News & { shown: number })[] = [];
  private banner: { text: string; t: number } | undefined;
  private hint: { text: string; t: number } | undefined;
  /**
   * Found on every eighth frame by drawCross and reused in between.
   */
  private aimed: Actor | undefined;
  private frame = 0;
  private hitT = 0;
  /**
   * Keyed by id and size, since the same icon at another scale is another picture.
   */
  private readonly icons = new Map<string, HTMLCanvasElement>();
  private readonly faces = new Map<string, HTMLCanvasElement>();
  private readonly assets: Assets;
  /**
   * Pixels for one unit of layout. It is set together with W and H in draw, before any helper
   * runs.
   */
  private s = 1;
  private W = 0;
  private H = 0;

  constructor(assets: Assets) {
    this.assets = assets;
  }

  // ── What is told ──

  pushMsg(text: string, colour: string): void {
    // A repeat of the latest message starts its time again instead of adding a second line.
    const last = this.messages.at(-1);
    if (last?.text === text) last.t = 0;
    else this.messages.push({ text, colour, t: 0 });
    // Only the newest seven stay.
    this.messages = this.messages.slice(-7);
  }
  tell(news: News): void {
    // With four in the queue, further news is dropped. The copy gives each entry its own shown
    // counter.
    if (this.news.length < 4) this.news.push({ ...news, shown: 0 });
  }
  announce(text: string): void {
    this.banner = { text, t: 0 };
  }
  teach(text: string): void {
    this.hint = { text, t: 0 };
  }
  clear(): void {
    // The icon and face caches stay, as they do not depend on what has been told.
    this.messages = [];
    this.news.length = 0;
    this.banner = this.hint = this.aimed = undefined;
  }

  age(seconds: number): void {
    for (const one of this.messages) one.t += seconds;
    this.messages = this.messages.filter(({ text, t }) => t < timeFor(text));
    // Only the head of the queue grows older, so each piece of news has its full 9 seconds from
    // the moment it comes first.
    const [first] = this.news;
    if (first && (first.shown += seconds) > 9) this.news.shift();
    // The limits of 5 here, 16 for the hint and 9 for news are repeated in the fades of drawBanner
    // and drawNews; change them together, or things vanish abruptly or linger unseen.
    if (this.banner && (this.banner.t += seconds) > 5) this.banner = undefined;
    if (this.hint && (this.hint.t += seconds) > 16) this.hint = undefined;
    this.hitT = Math.max(0, this.hitT - seconds);
  }

  // ── Pictures that may still be on their way ──

  hudIcon(id: string, px: number): HTMLCanvasElement | undefined {
    // The size is part of the key, so callers should pass rounded pixels; a fractional size would
    // fill the cache with near duplicates.
    const key = `${id}@${px}`;
    const known = this.icons.get(key);
    if (known) return known;
    const image = icons.cached(id, px);
    if (!image) {
      // No result this time: the caller draws without the icon and asks again on its next frame.
      this.assets.queueAsset({ id, px }, true);
      return undefined;
    }
    const canvas = imageToCanvas(image);
    this.icons.set(key, canvas);
    return canvas;
  }

  hudFace(look: string | undefined): HTMLCanvasElement | undefined {
    if (!look) return undefined;
    // The cache uses the look that the assets resolve, so names that lead to the same portrait
    // share one canvas.
    const own = this.assets.lookOf(look);
    const known = this.faces.get(own);
    if (known) return known;
    const image = this.assets.portrait(own);
    if (!image) {
      this.assets.queuePortrait(own, undefined, true);
      return undefined;
    }
    const canvas = imageToCanvas(image);
    this.faces.set(own, canvas);
    return canvas;
  }

  // ── Drawing ──

  wipe(canvas: HTMLCanvasElement): void {
    canvas.getContext('2d')!.clearRect(0, 0, canvas.width, canvas.height);
  }

  draw(canvas: HTMLCanvasElement, game: Game, seen: Seen, ratio: number): void {
    const pen = canvas.getContext('2d')!;
    const { width: W, height: H } = canvas;
    Object.assign(this, { W, H });
    // The layout is made for 860 by 600, and the tighter side decides. A canvas of 1720 by 1200
    // gives 2. The limits grow with ratio, so that text keeps a readable size on dense screens.
    this.s = clamp(Math.min(W / 860, H / 600), 0.86 * ratio, 2.2 * ratio);
    pen.clearRect(0, 0, W, H);
    pen.save();
    pen.imageSmoothingEnabled = true;
    // Harm comes first so that its red rim lies under all the text.
    this.drawHarm(pen, game, seen);
    const isScoped = seen.zoom >= 3;
    if (isScoped) drawScope(pen, W, H);
    this.drawSpeech(pen, game, seen);
    // The dead get no crosshair, prompts or plates, while compass, messages and news go on.
    if (!game.dead) {
      if (!isScoped) this.drawCross(pen, game);
      this.drawUsable(pen, game, seen);
      this.drawBody(pen, game);
      this.drawWeapon(pen, game);
    }
    this.drawCompass(pen, game);
    this.drawMessages(pen);
    // During an emission the news moves down, since the countdown plate reaches from 48 to 73
    // units.
    this.drawNews(pen, game.emission.phase === 'none' ? 38 : 82);
    this.drawBanner(pen, game);
    pen.restore();
  }

  private drawHarm(pen: Pen, game: Game, { flash }: Seen): void {
    const { W, H } = this;
    const { player } = game;
    // A fresh hit gives up to 0.5, and health below 30 adds up to 0.35 that stays: at 15 it adds
    // 0.175.
    const harm = Math.min(1, player.hurtT * 1.4) * 0.5 + (player.hp < 30 ? ((30 - player.hp) / 30) * 0.35 : 0);
    if (harm > 0.01) {
      // Clear in the middle and red towards the corners, so the view ahead stays readable.
      const rim = pen.createRadialGradient(W / 2, H / 2, Math.min(W, H) * 0.35, W / 2, H / 2, Math.hypot(W, H) * 0.55);
      rim.addColorStop(0, 'rgba(120,10,0,0)');
      rim.addColorStop(1, `rgba(130,12,0,${Math.min(0.8, harm)})`);
      pen.fillStyle = rim;
      pen.fillRect(0, 0, W, H);
    }
    // An arc on a ring around the centre. Land angles grow to the left and canvas angles to the
    // right, hence the minus; a quarter turn back puts dead ahead at the top.
    if (player.hurtT > 0 && !game.dead) {
      // Where it came from.
      const turn = -wrapAngle(player.hurtYaw - player.yaw) - Math.PI / 2;
      pen.strokeStyle = `rgba(230,60,30,${Math.min(0.9, player.hurtT * 2)})`;
      pen.lineWidth = 7 * this.s;
      pen.beginPath();
      pen.arc(W / 2, H / 2, 74 * this.s, turn - 0.35, turn + 0.35);
      pen.stroke();
    }
    if (flash > 0) {
      pen.fillStyle = `rgba(235,240,255,${Math.min(0.6, flash)})`;
      pen.fillRect(0, 0, W, H);
    }
  }

  private drawCross(pen: Pen, game: Game): void {
    const { W, H, s } = this;
    const { player } = game;
    // Tracing the aim and the line of sight is done on one frame in eight; the name under the
    // crosshair may lag by that much.
    if (this.frame++ % 8 === 0) {
      const hit = hitActors(game, [player.x, player.y, game.eyeZ()], game.aimDir(), 45, 'player');
      const isClear = hit && game.world.lineOfSight(player.x, player.y, game.eyeZ(), ...hit.at);
      // An invisible actor who is not showing at the moment must not be given away by its name.
      this.aimed = isClear && !(hit.actor.invis && hit.actor.visibleT <= 0) ? hit.actor : undefined;
    }
    const [x, y] = [Math.round(W / 2), Math.round(H / 2)];
    const { aimed } = this;
    const isFoe = aimed && hostileToPlayer(game, aimed);
    const colour = !aimed ? 'rgba(230,228,210,0.8)' : isFoe ? '#ff7050' : '#a0e090';
    // The gap is 4 units at rest, up to 9 more when moving at speed 4 or above without aiming, and
    // 3 for each unit of kick. Full aim removes the part that comes from moving.
    const open = (4 + 9 * (1 - player.aimK) * Math.min(1, Math.hypot(player.vx, player.vy) / 4) + 3 * player.kick) * s;
    pen.fillStyle = colour;
    const thick = Math.max(1, Math.round(1.4 * s));
    const long = Math.round(6 * s);
    // Bars need a weapon in hand and no running; otherwise a dot is left. From half aim on the
    // upper bar goes too.
    if (activeWeapon(game) && !game.isRunning) {
      pen.fillRect(x - open - long, y, long, thick);
      pen.fillRect(x + open, y, long, thick);
      pen.fillRect(x, y + open, thick, long);
      if (player.aimK < 0.5) pen.fillRect(x, y - open - long, thick, long);
    } else pen.fillRect(x - thick / 2, y - thick / 2, thick + 1, thick + 1);
    if (!aimed) return;
    pen.font = font(12 * s);
    pen.textAlign = 'center';
    pen.textBaseline = 'top';
    this.shadowed(pen, aimed.name, x, y + 24 * s, colour);
  }

  private shadowed(pen: Pen, text: string, x: number, y: number, colour: string): void {
    // A dark copy one pixel down and right keeps the text readable on a bright picture. Font and
    // alignment must be set by the caller, and fillStyle is left at the given colour.
    pen.fillStyle = 'rgba(0,0,0,0.8)';
    pen.fillText(text, x + 1, y + 1);
    pen.fillStyle = colour;
    pen.fillText(text, x, y);
  }

  private drawUsable(pen: Pen, game: Game, { key, showsHints, torch }: Seen): void {
    const { W, H, s } = this;
    const hints = showsHints ? hintsFor(game, torch).slice(0, 2) : [];
    // A lesson on screen takes the lower middle, so the prompts must end above its top edge.
    const floor = this.hintBox(pen)?.top ?? H;
    // The height of the whole block is reserved in advance: a usable thing and two hints take 28 +
    // 52 + 4 = 84 units. Without a lesson the block normally starts at 66% of the height.
    let y = Math.min(H * 0.66, floor - ((game.usable ? 28 : 0) + 26 * hints.length + 4) * s);
    if (game.usable) {
      hudLabel(pen, game.usable.label, key('use'), W / 2, y, s);
      y += 28 * s;
    }
    for (const [action, text] of hints) {
      pen.globalAlpha = 0.85;
      hudLabel(pen, text, key(action), W / 2, y, s * 0.92);
      pen.globalAlpha = 1;
      y += 26 * s;
    }
  }

  private drawBody(pen: Pen, { player, load }: Game): void {
    const { H, s } = this;
    const [w, h] = [186 * s, 58 * s];
    const [x, y] = [10 * s, H - h - 10 * s];
    drawPlate(pen, x, y, w, h);
    // Expects a value from 0 to 100; the bar takes it as a fraction, and the number is rounded up,
    // so 0.3 health still reads 1.
    const row = (at: number, glyph: GlyphName, value: number, colour: string) => {
      const top = y + (8 + at * 16) * s;
      drawGlyph(pen, glyph, x + 14 * s, top + 5 * s, 13 * s, colour);
      segBar(pen, x + 26 * s, top, w - 62 * s, 10 * s, value / 100, colour, undefined, 3 * s);
      pen.font = font(11 * s, 'bold');
      pen.textAlign = 'right';
      pen.textBaseline = 'top';
      this.shadowed(pen, `${Math.ceil(value)}`, x + w - 8 * s, top - s, '#e8e2c4');
    };
    // Health may have gone below zero, which must not reach the bar or the number.
    row(0, 'health', Math.max(0, player.hp), player.hp < 30 ? '#e05a3c' : '#b8483a');
    row(1, 'stamina', player.stamina, player.winded > 0 ? '#8a7a50' : '#c8a848');
    // Each value is brought to a scale where 0 means no trouble, which is why food is turned
    // round. The weight sign starts to matter above a load of 0.2 and changes colour above 1.
    const signs: [GlyphName, number, string][] = [
      ['hunger', 1 - player.food / 100, player.food < 20 ? '#e8905a' : '#b8ae88'],
      ['rad', player.rad / 100, player.rad > 50 ? '#f0e040' : '#b8b858'],
      ['bleed', player.bleed / 5, '#e04a38'],
      ['weight', load - 0.2, load > 1 ? '#e8905a' : '#b8ae88'],
    ];
    signs.forEach(([glyph, value, colour], at) => {
      // Below 0.05 a sign is only a faint mark. Above that it brightens with the value and is
      // fully opaque from two thirds, as 0.667 * 1.5 reaches 1.
      pen.globalAlpha = value < 0.05 ? 0.22 : 0.55 + 0.45 * Math.min(1, value * 1.5);
      drawGlyph(pen, glyph, x + (34 + at * 27) * s, y + h - 11 * s, 15 * s, colour);
      pen.globalAlpha = 1;
    });
  }

  private drawWeapon(pen: Pen, game: Game): void {
    const { W, H, s } = this;
    const [w, h] = [186 * s, 58 * s];
    const [x, y] = [W - w - 10 * s, H - h - 10 * s];
    const { player } = game;
    const item = activeWeapon(game);
    const isGrenade = player.active === 'grenade';
    // Empty hands have no plate at all. The check also guarantees an item below whenever it is not
    // a grenade.
    if (!item && !isGrenade) return;
    drawPlate(pen, x, y, w, h);
    const id = isGrenade ? 'f1' : item!.id;
    const picture = this.hudIcon(id, Math.round(34 * s));
    if (picture) {
      // The picture is fitted into 56% of the plate's width and is never enlarged.
      const k = Math.min((w * 0.56) / picture.width, (h - 10 * s) / picture.height, 1);
      const at = [x + 6 * s, y + (h - picture.height * k) / 2, picture.width * k, picture.height * k] as const;
      pen.drawImage(picture, ...at);
      pen.globalCompositeOperation = 'lighter'; // Dark steel on dark metal would not be seen.
      pen.drawImage(picture, ...at);
      pen.globalCompositeOperation = 'source-over';
    }
    pen.textAlign = 'right';
    pen.textBaseline = 'top';
    const right = x + w - 9 * s;
    // A grenade has no magazine or calibre, so the number carried is all that is written.
    if (isGrenade) {
      pen.font = font(22 * s, 'bold');
      this.shadowed(pen, `${countItem(game, 'f1')}`, right, y + 14 * s, '#e8e2c4');
      return;
    }
    const { mag, modes, melee } = weaponStats(item!);
    if (melee) return;
    // Rounds in the bag for this calibre, not counting those in the magazine.
    const left = item!.ammoType ? countItem(game, `ammo_${item!.ammoType}`) : 0;
    pen.font = font(24 * s, 'bold');
    // With a magazine of 30 the limit is 7.5, so the number turns orange at 7.
    const isLow = (item!.mag ?? 0) <= mag * 0.25;
    this.shadowed(pen, `${item!.mag ?? 0}`, right - 34 * s, y + 6 * s, isLow ? '#f09060' : '#f0eacc');
    pen.font = font(14 * s);
    this.shadowed(pen, `/${left}`, right, y + 14 * s, '#b8b090');
    pen.font = font(10 * s);
    // The remainder keeps a stored mode within the list of this weapon. A weapon with a single
    // mode shows no mode name.
    const mode = modes[(item!.mode ?? 0) % modes.length];
    const way = modes.length > 1 ? (mode === 0 ? ' · очередь' : mode === 1 ? ' · по одному' : ' · по три') : '';
    const state = player.reloadFor !== null ? 'перезарядка' : `${CALIBRES[item!.ammoType ?? '']?.name ?? ''}${way}`;
    this.shadowed(pen, state, right, y + h - 17 * s, '#a8a080');
  }

  private drawCompass(pen: Pen, game: Game): void {
    const { W, s } = this;
    const { player } = game;
    const [w, h] = [250 * s, 21 * s];
    const [x, y] = [W / 2 - w / 2, 8 * s];
    drawPlate(pen, x, y, w, h, 0.7);
    // Radians to each side of the view, about 72 degrees; anything beyond is not drawn.
    const reach = 1.25;
    /** How far to the right of the middle a direction of the land lies. */
    const placeOf = (yaw: number) => {
      // Land angles grow to the left, places on the strip to the right.
      const aside = -wrapAngle(yaw - player.yaw);
      return Math.abs(aside) < reach ? W / 2 + (aside / reach) * (w / 2 - 8 * s) : undefined;
    };
    pen.textAlign = 'center';
    pen.textBaseline = 'top';
    // A mark every 15 degrees, clockwise from north, with letters on every third. At 6 the angle
    // is 0, which is east, and 6 / 3 picks the third letter.
    for (let at = 0; at < 24; at++) {
      const place = placeOf(Math.PI / 2 - (at * Math.PI) / 12);
      if (place === undefined) continue;
      const letters = at % 3 === 0 ? compassLetters[at / 3]! : '';
      pen.font = font((letters.length === 1 ? 12 : 9) * s, 'bold');
      if (letters)
        this.shadowed(
          pen,
          letters,
          place,
          y + (letters.length === 1 ? 4 : 6) * s,
          letters === 'С' ? '#f0a060' : '#d8d2b0',
        );
      else {
        pen.fillStyle = 'rgba(216,210,176,0.4)';
        pen.fillRect(Math.round(place), y + 8 * s, 1, 5 * s);
      }
    }
    // Places of the distances already written, so that close goals do not print over each other.
    const told: number[] = [];
    for (const { main, objectives, state } of questList(game)) {
      if (state !== 'active') continue;
      for (const { x: ox, y: oy, done } of objectives) {
        // Objectives without a position have nothing to point at.
        if (done || ox === undefined || oy === undefined) continue;
        const place = placeOf(Math.atan2(oy - player.y, ox - player.x));
        if (place === undefined) continue;
        pen.fillStyle = main ? '#f0d060' : '#8cc0e0';
        pen.beginPath();
        pen.moveTo(place, y + h - 7 * s);
        pen.lineTo(place + 5 * s, y + h + 2 * s);
        pen.lineTo(place - 5 * s, y + h + 2 * s);
        pen.fill();
        // Every goal in view has its triangle, but a distance is written only for main quests and
        // only 46 units away from earlier ones. The first in the list wins.
        if (!main || told.some((other) => Math.abs(other - place) < 46 * s)) continue;
        told.push(place);
        pen.font = font(10 * s);
        const far = Math.hypot(ox - player.x, oy - player.y);
        this.shadowed(pen, `${Math.round(far)} м`, place, y + h + 4 * s, '#f0d060');
      }
    }
    pen.font = font(11 * s);
    pen.textAlign = 'right';
    this.shadowed(pen, formatClock(game.time), x - 8 * s, y + 5 * s, '#c8c2a0');
  }

  private drawMessages(pen: Pen): void {
    const { W, s } = this;
    const most = W * 0.46;
    pen.textAlign = 'left';
    pen.textBaseline = 'top';
    let y = 38 * s;
    for (const { text, colour, t } of this.messages) {
      const [glyph, tint] = messageGlyph({ text });
      // Fades over the last 0.7 seconds of the reading time, which age uses to remove the message.
      pen.globalAlpha = Math.min(1, (timeFor(text) - t) * 1.4);
      pen.font = font(12 * s);
      // The font has to be set first, since the widths are measured with it.
      const rows = countLines(pen, text, most);
      const w = Math.min(most, pen.measureText(text).width) + 34 * s;
      const back = pen.createLinearGradient(10 * s, 0, 10 * s + w, 0);
      back.addColorStop(0, 'rgba(18,17,13,0.78)');
      back.addColorStop(0.75, 'rgba(18,17,13,0.6)');
      back.addColorStop(1, 'rgba(18,17,13,0)');
      pen.fillStyle = back;
      pen.fillRect(10 * s, y, w + 14 * s, (4 + 15 * rows) * s);
      drawGlyph(pen, glyph, 21 * s, y + 9.5 * s, 14 * s, tint);
      // The same text twice: a shadow one pixel aside, then the colour on top.
      for (const [aside, ink] of [
        [1, 'rgba(0,0,0,0.8)'],
        [0, colour],
      ] as const) {
        pen.fillStyle = ink;
        wrap(pen, text, 34 * s + aside, y + 3 * s + aside, most, 15 * s);
      }
      // Each box moves the next one down by its own number of rows, plus a small gap.
      y += (6 + 15 * rows) * s;
    }
    // Later drawing on the same pen would otherwise inherit the last fade.
    pen.globalAlpha = 1;
  }

  private drawNews(pen: Pen, top: number): void {
    const [news] = this.news;
    if (!news) return;
    const { W, s } = this;
    const w = Math.min(270 * s, W * 0.42);
    const x = W - w - 10 * s;
    const y = top * s;
    // May be undefined while the portrait loads; the plate then uses a glyph and a narrower
    // margin, and widens its layout once the face is there.
    const face = this.hudFace(senderLook(news.from));
    const inner = x + (face ? 54 : 30) * s;
    pen.font = font(11 * s);
    const lines = countLines(pen, news.text, w - (inner - x) - 8 * s);
    // Six lines are the most that fit, and the same 6 is passed to wrap below, so text cannot run
    // out of the plate.
    const h = Math.max(face ? 58 * s : 34 * s, (22 + Math.min(6, lines) * 14) * s);
    // Appears within a quarter of a second and fades in the last half of the 9 seconds that age
    // allows.
    pen.globalAlpha = Math.min(1, news.shown * 4, (9 - news.shown) * 2);
    drawPlate(pen, x, y, w, h, 0.86);
    if (face) pen.drawImage(face, x + 5 * s, y + 5 * s, 42 * s, 49 * s);
    else drawGlyph(pen, news.from === 'Центр' ? 'info' : 'pda', x + 15 * s, y + 17 * s, 18 * s, '#9fd08a');
    pen.textAlign = 'left';
    pen.textBaseline = 'top';
    pen.font = font(11 * s, 'bold');
    this.shadowed(pen, news.from, inner, y + 5 * s, news.important ? '#f0c860' : '#9fd08a');
    pen.font = font(11 * s);
    pen.fillStyle = '#dcd6bc';
    wrap(pen, news.text, inner, y + 19 * s, w - (inner - x) - 8 * s, 14 * s, 6);
    pen.globalAlpha = 1;
  }

  private drawBanner(pen: Pen, game: Game): void {
    const { W, H, s, banner, hint } = this;
    pen.textAlign = 'center';
    pen.textBaseline = 'top';
    const { emission, player } = game;
    if (emission.phase !== 'none' && !game.dead) {
      const left = emission.phase === 'warning' ? WARNING - emission.t : STORM - emission.t;
      // The nearest shelter is looked up only for a player who is not already under cover.
      const isSafe = isSheltered(game, player);
      const shelter = isSafe ? undefined : shelterNear(game, player);
      const way = shelter
        ? ` · укрытие ${Math.round(away(shelter, player))} м ${arrow(player, shelter)}`
        : isSafe
          ? ' · вы под крышей'
          : '';
      const text = `${emission.phase === 'warning' ? 'ВЫБРОС ЧЕРЕЗ' : 'ВЫБРОС'} ${clock(Math.max(0, left))}${way}`;
      pen.font = font(15 * s, 'bold');
      const w = pen.measureText(text).width + 28 * s;
      drawPlate(pen, W / 2 - w / 2, 48 * s, w, 25 * s, 0.9);
      // Green under a roof; outside the colour changes every half second as a warning.
      this.shadowed(pen, text, W / 2, 53 * s, isSafe ? '#a8d888' : emission.t % 1 < 0.5 ? '#ff8050' : '#ffc090');
    }
    if (banner) {
      // Half a second to appear and about 0.8 to fade before the 5 seconds of age are over.
      pen.globalAlpha = Math.min(1, banner.t * 2, (5 - banner.t) * 1.2);
      pen.font = font(30 * s, 'bold');
      this.shadowed(pen, banner.text, W / 2, H * 0.2, '#f0ead0');
      pen.fillStyle = 'rgba(228,192,90,0.8)';
      pen.fillRect(W / 2 - 60 * s, H * 0.2 + 38 * s, 120 * s, Math.max(1, s));
      pen.globalAlpha = 1;
    }
    // Asked for after the banner, because hintBox also sets the font that the hint is measured and
    // written with.
    const box = this.hintBox(pen);
    if (!hint || !box) return;
    const { w, h } = box;
    // A third of a second in, two thirds out, ending at the 16 seconds of age.
    pen.globalAlpha = Math.min(1, hint.t * 3, (16 - hint.t) * 1.5);
    drawPlate(pen, W / 2 - w / 2, box.top, w, h, 0.88);
    pen.fillStyle = '#f0e4b0';
    wrap(pen, hint.text, W / 2, box.top + 8 * s, w - 24 * s, 17 * s);
    pen.globalAlpha = 1;
  }

  /** Where the lesson of the moment lies, if there is one; what F does is told above it. */
  private hintBox(pen: Pen): { w: number; h: number; top: number } | undefined {
    const { W, H, s, hint } = this;
    if (!hint) return undefined;
    pen.font = font(12 * s);
    // On a wide screen 460 units, but never above 60% of the width. At scale 1 a width of 1000
    // gives 460 and a width of 700 gives 420.
    const w = Math.min(W - 420 * s > 300 * s ? 460 * s : W * 0.6, W * 0.6);
    const h = (14 + countLines(pen, hint.text, w - 24 * s) * 17) * s;
    // The 78 units below keep the box clear of the corner plates, which reach 68 units up.
    return { w, h, top: H - h - 78 * s };
  }

  /** What people say, over their heads. */
  private drawSpeech(pen: Pen, game: Game, { project }: Seen): void {
    const { W, H, s } = this;
    pen.textAlign = 'center';
    pen.textBaseline = 'top';
    pen.font = font(12 * s);
    for (const actor of game.near) {
      // Speech carries 22 units; beyond that, and from the dead, nothing is shown.
      if (!actor.says || actor.dead || away(actor, game.player) > 22) continue;
      // Height of the words above the ground, by posture, so that they stay close to the head of
      // someone sitting or asleep.
      const high = actor.anim === 'sit' ? 1.35 : actor.anim === 'sleep' ? 0.8 : 1.95;
      const at = project(actor.x, actor.y, actor.z + high);
      // A speaker slightly outside the picture still counts; further out the words would stick to
      // the edge.
      if (!at || at.x < -0.1 || at.x > 1.1) continue;
      const wide = 230 * s;
      const lines = countLines(pen, actor.says, wide);
      const w = Math.min(wide, pen.measureText(actor.says).width) + 14 * s;
      const h = lines * 15 * s + 8 * s;
      // The box is pushed back inside the picture, below the compass and above the corner plates,
      // even if the head is not there.
      const x = clamp(at.x * W, w / 2 + 4, W - w / 2 - 4);
      const y = clamp(at.y * H - h, 34 * s, H - h - 90 * s);
      pen.fillStyle = 'rgba(16,15,11,0.66)';
      pen.fillRect(x - w / 2, y, w, h);
      pen.fillStyle = '#efe8cc';
      wrap(pen, actor.says, x, y + 4 * s, wide, 15 * s);
    }
  }
}

/**
 * Starts ahead and goes round to the left, since a growing angle turns left.
 */
const arrows = ['↑', '↖', '←', '↙', '↓', '↘', '→', '↗'];
function arrow(from: { x: number; y: number; yaw: number }, to: { x: number; y: number }): string {
  const turn = wrapAngle(Math.atan2(to.y - from.y, to.x - from.x) - from.yaw);
  // The direction is rounded to eighths of a circle, and the second remainder lifts negative
  // values: a quarter turn to the right gives -2, then 6, which is the arrow to the right.
  return arrows[((Math.round(turn / (Math.PI / 4)) % 8) + 8) % 8]!;
}

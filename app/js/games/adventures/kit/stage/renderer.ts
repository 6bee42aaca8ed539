/*
 * Paints each frame into one buffer of palette indices, from back to front. A drive, a close-up or
 * the room comes first; then the picture may be turned over, words and controls go on top, and
 * shaking moves the whole result. Backgrounds, layers and the lift of each spoken line are kept
 * between frames, so whatever changes their look must be part of their key. During a dialogue the
 * room is also pushed up to keep faces clear of the answers, and words and the answer bar follow
 * that same height.
 */
import type { Line } from '#kits/games/bubbles.ts';
import { closeups } from '../cast/closeups.ts';
import { cursor } from '../cast/cursors.ts';
import { Buf, Mask } from '../paint/buffer.ts';
import type { Font } from '../paint/font.ts';
import { C, DARKER } from '../paint/palette.ts';
import { ellipseMask } from '../paint/pen.ts';
import { blit, enlarged, line, pan, panel, shade } from '../paint/tools.ts';
import type { Layer, Look } from '../records.ts';
import { BAR, barTop, dialogRows } from './dialog-bar.ts';
import { type Game, usualLook } from './game.ts';
import { hoverLabel, verbs } from './pointer.ts';

/** A speaker's words rise at most so far to clear a face: they must still be his. */
const mostLifted = 44;

/** What is bright behind words, at most, of 255. */
const darkest = 62;

/** At least a step darker, and so many more that light letters stand out. */
function darkEnough(pal: Uint8Array, colour: number): number {
  // Three palette bytes make one colour, and the weights add up to 1, so the result stays between
  // 0 and 255.
  const brightness = (of: number) => 0.3 * pal[of * 3]! + 0.6 * pal[of * 3 + 1]! + 0.1 * pal[of * 3 + 2]!;
  let darker = DARKER[colour]!;
  // At most four steps beyond the first; the limit also ends the search for a colour whose darker
  // one is itself.
  for (let step = 0; step < 4 && brightness(darker) > darkest; step++) darker = DARKER[darker]!;
  if (brightness(darker) <= darkest) return darker;
  // Lamps and stars belong to no ramp: the dark colour that is most like them.
  const share = (darkest - 10) / brightness(colour);
  // Compares with the colour scaled down to a brightness of 52. For 240, 200, 160 the brightness
  // is 208 and the share a quarter, so the aim is 60, 50, 40.
  const distance = (of: number) =>
    [0, 1, 2].reduce((sum, part) => sum + (pal[of * 3 + part]! - pal[colour * 3 + part]! * share) ** 2, 0);
  // Starting from black gives an answer even if no other colour is dark enough, and on a tie the
  // earlier one stays.
  return Array.from({ length: 256 }, (_, of) => of)
    .filter((of) => brightness(of) <= darkest)
    .reduce((best, one) => (distance(one) < distance(best) ? one : best), C.black);
}

/** Paints one frame of the game as palette indices. */
export class Renderer {
  readonly W: number;
  readonly H: number;
  readonly pal: Uint8Array;
  readonly font: Font;
  readonly wrapW: number;
  private readonly zoom: 1 | 2;
  /**
   * The same buffer is returned for every frame and painted over by the next; whoever wants to
   * keep a picture must copy it.
   */
  readonly frame: Buf;
  /**
   * A copy to read from while `flip` and `shake` write to the frame, as both would otherwise read
   * rows they have already changed.
   */
  private readonly tmp: Buf;
  /** What each colour becomes behind words. */
  private readonly dimmed: Uint8Array;
  private readonly whole: Mask;
  /**
   * Keeps up to 11 backgrounds and drops the one that was added first, even if it was used just
   * now.
   */
  private readonly bgCache = new Map<string, Buf>();
  private readonly layerCache = new Map<string, Buf>();
  /**
   * Keyed by the line object itself, so an entry can go once nobody holds the line any more.
   */
  private readonly lifts = new WeakMap<Line, number>();
  /** How far the picture has gone up, so that the answers hide nobody: now, and when it has arrived. */
  private raised = { now: 0, goal: 0, at: 0 };

  constructor(look: Partial<Look> = {}) {
    const { w, h, pal, font, wrap, zoom } = { ...usualLook, ...look };
    this.W = w;
    this.H = h;
    this.pal = pal;
    this.font = font;
    this.wrapW = wrap;
    this.zoom = zoom;
    this.frame = new Buf(w, h);
    this.tmp = new Buf(w, h);
    // Worked out once for all 256 colours, so that dimming a pixel is a single look into a table.
    this.dimmed = Uint8Array.from({ length: 256 }, (_, colour) => darkEnough(pal, colour));
    this.whole = new Mask(0, 0, w, h);
    this.whole.m.fill(1);
  }

  /**
   * The order of the steps is the order of what covers what, and each step expects the earlier
   * ones to be on the frame already.
   */
  render(game: Game): Buf {
    const { frame } = this;
    const closeup = game.closeup;
    // The episode's own painter wins over the common one. If neither knows the kind, the room is
    // painted instead.
    const paint = closeup && (game.ep.CLOSEUPS?.[closeup.kind] ?? closeups[closeup.kind]);
    if (game.mode !== 'room' && game.drive) game.drive.render(frame, game, this);
    else if (closeup && paint) paint(frame, game, closeup, this);
    else if (game.room) {
      this.renderRoom(game);
      // Moves rows that are already painted, so it has to follow the room and come before the
      // words.
      this.raise(game);
    } else frame.px.fill(C.black);
    // Done before the words, which thus stay upright in a picture that stands on its head.
    if (game.fx.flip > 0.001) this.flip(game.fx.flip);
    this.renderSpeech(game);
    this.renderUI(game);
    // Last, so that words, signs and pointer shake along.
    if (game.fx.shake > 0) this.shake(game);
    return frame;
  }

  // ── The room ──

  private renderRoom(game: Game): void {
    const { frame } = this;
    const room = game.room!;
    // Rounded once for the whole frame, or background and layers could drift apart by a pixel as
    // the camera glides.
    const camX = Math.round(game.camX);
    pan(frame, this.roomBg(game), camX);
    room.drawBack?.(frame, game, camX);
    const shown = (room.layers ?? []).filter(({ when }) => !when || when(game));
    const drawLayer = (layer: Layer) => blit(frame, this.layer(game, layer), (layer.x ?? 0) - camX, layer.y ?? 0);
    // Layers without a depth lie flat behind everything that stands, in the order of the list.
    for (const layer of shown) if (layer.depth === undefined) drawLayer(layer);
    // Layers with a depth, the room's sprites and the actors share one list, so an actor passes
    // behind a table when his y is smaller and before it when it is greater.
    const standing = [
      ...shown.flatMap((layer) =>
        layer.depth === undefined ? [] : [{ y: layer.depth, draw: () => drawLayer(layer) }],
      ),
      ...(room.sprites?.(game) ?? []),
      ...game.visibleActors.map((actor) => {
        const draw = () => {
          const { buf, ox, oy } = game.spriteFor(actor);
          // A costume with a shadow of 0 casts none; without a value it is 11, shrunk with the
          // actor.
          const broad = (game.art.costume(actor.costume).shadow ?? 11) * game.actorScale(actor);
          if (broad) shade(frame, ellipseMask(actor.x - camX + 1, actor.y, broad, broad * 0.28), 1);
          blit(frame, buf, actor.x - ox - camX, actor.y - oy);
        };
        // Here `z` changes only who covers whom; the place on the picture still comes from y.
        return { y: actor.y + actor.z, draw };
      }),
    ];
    // The sort is stable, so at equal depth an actor covers a sprite, and a sprite covers a layer.
    for (const { draw } of standing.sort((one, other) => one.y - other.y)) draw(frame, camX);
    room.drawFront?.(frame, game, camX, this);
    // Words and controls are painted later and keep their brightness.
    if (game.fx.dark) shade(frame, this.whole, 2);
  }

  /**
   * Painted once for each room and `bgKey`. Whatever `paint` reads from the game must show in that
   * key, or the old picture stays.
   */
  roomBg(game: Game): Buf {
    const { room, roomId } = game;
    const key = `${roomId}|${room?.bgKey?.(game) ?? ''}`;
    let kept = this.bgCache.get(key);
    if (!kept) {
      // As wide as the room, not the screen, so that the camera has something to pan over.
      kept = new Buf(room?.w ?? this.W, this.H, C.black);
      room?.paint?.(kept, game);
      if (this.bgCache.size > 10) this.bgCache.delete(this.bgCache.keys().next().value!);
      this.bgCache.set(key, kept);
    }
    return kept;
  }

  /**
   * The layer's own painter goes first, then the episode's LAYERS, where `src` and `art` can
   * borrow from another room. If neither gives a picture, one pixel stands in and is kept like the
   * rest. The buffer is shared by later frames and must not be painted on.
   */
  layer(game: Game, { id, src = game.roomId, art = id, paint, ...layer }: Layer): Buf {
    const key = `${game.roomId}.${id}|${layer.key?.(game) ?? ''}`;
    let kept = this.layerCache.get(key);
    if (!kept) {
      kept = paint?.(game) ?? game.ep.LAYERS?.[src]?.[art]?.(game) ?? new Buf(1, 1);
      // Emptied as a whole; layers still in use are simply painted again.
      if (this.layerCache.size > 200) this.layerCache.clear();
      this.layerCache.set(key, kept);
    }
    return kept;
  }

  /** As long as people talk, the picture stands so high that the answers cover no face. */
  private raise(game: Game): void {
    const { raised, frame, W, H } = this;
    // Held between 0 and a tenth of a second, so neither a long pause nor a clock set back makes
    // the picture jump.
    const seconds = Math.max(0, Math.min(0.1, game.time - raised.at));
    raised.at = game.time;
    // While the dialogue lasts the goal only grows, and it stays put while somebody speaks, so the
    // picture does not bob up and down between answers.
    if (!game.dialog || game.fx.flip) raised.goal = 0;
    else if (!game.busy) raised.goal = Math.max(raised.goal, this.hiddenBy(game, barTop(game)));
    const step = 260 * game.look.zoom * seconds;
    // Goes no further than one step and never past the goal. With 13 rows a step and a goal of 40
    // it passes 13, 26 and 39 and stops at 40.
    raised.now += Math.max(-step, Math.min(step, raised.goal - raised.now));
    const rows = Math.round(raised.now);
    if (!rows) return;
    // Row `rows` becomes row 0. The lowest rows keep their old pixels, which the panel then
    // covers.
    frame.px.copyWithin(0, rows * W);
    panel(frame, 0, H - rows, W, rows + 1, C.navy);
  }

  /** By how many rows the faces of those who talk reach below `top`; over the tallest, two rows of words have room. */
  private hiddenBy(game: Game, top: number): number {
    const { zoom } = game.look;
    const heads = game.visibleActors
      .filter(({ id, follow }) => id === game.player || follow === game.player || id === game.dialog?.id)
      .map((actor) => {
        const scale = game.actorScale(actor);
        const high = (game.art.costume(actor.costume).h ?? 60) * scale;
        // The face ends 32 small pixels below the top of the head, or at the feet of somebody
        // shorter than that.
        return { hat: actor.y - high, chin: actor.y - high + Math.min(high, 32 * zoom * scale) };
      });
    const most = Math.min(this.H - top, ...heads.map(({ hat }) => hat - 2 * this.font.LINE_H - 8 * zoom));
    return Math.max(0, Math.min(most, Math.max(0, ...heads.map(({ chin }) => chin)) - top));
  }

  /** Turns the picture over its middle line; at 1 it stands on its head. */
  flip(t: number): void {
    const { frame, tmp, H: height, W: width } = this;
    tmp.px.set(frame.px);
    // Runs from 1 through 0 to -1: the picture narrows to a line at one half and opens again
    // upside down.
    const squeeze = Math.cos(Math.PI * Math.min(1, t));
    for (let y = 0; y < height; y++) {
      // Finds the row to copy from. At the end, with 200 rows, row 0 reads row 199. Close to 0 the
      // division would run wild, so the frame goes black there.
      const source = Math.abs(squeeze) < 0.04 ? -1 : Math.floor(height / 2 + (y + 0.5 - height / 2) / squeeze);
      const row = frame.px.subarray(y * width, (y + 1) * width);
      if (source < 0 || source >= height) row.fill(C.black);
      else row.set(tmp.px.subarray(source * width, (source + 1) * width));
    }
  }

  private shake({ fx, time }: Game): void {
    this.tmp.px.set(this.frame.px);
    // At most 4 pixels either way, and a shake of 0.5 gives 2. Sideways and up and down swing at
    // different speeds, so the picture does not merely move along one line.
    const strength = Math.min(1, fx.shake) * 4;
    blit(this.frame, this.tmp, Math.sin(time * 61) * strength, Math.cos(time * 47) * strength);
  }

  // ── Words ──

  speechPos(game: Game, { who, at }: Line): { x: number; y: number } {
    // A place given with the line beats everything else. A speaker who is not to be seen gets the
    // close-up's place for words, then the thing the hero has turned to, then the middle at row
    // 60.
    if (at) return at;
    const actor = game.actors[who];
    const isSeen = actor?.visible && actor.room === game.roomId && game.mode === 'room' && !game.closeup;
    if (!isSeen) return game.closeup?.words ?? this.fromThing(game) ?? { x: this.W / 2, y: 60 };
    const x = actor.x - game.camX;
    // The actor's feet are now near the top, so the words go below the mirrored place: with 200
    // rows and y 150 that is row 80.
    if (game.fx.flip > 0.5) return { x, y: Math.min(this.H - 20, this.H - actor.y + 30) };
    const height = actor.talkH ?? game.art.costume(actor.costume).h ?? 60;
    // Four rows above the head: with y 150 and a height of 60 at full scale, row 86.
    return { x, y: actor.y - height * game.actorScale(actor) - 4 };
  }

  /** Who answers from a telephone or through a door is heard from there. */
  private fromThing({ turnedTo, mode, closeup, fx, camX }: Game): { x: number; y: number } | undefined {
    if (!turnedTo?.rect || mode !== 'room' || closeup || fx.flip > 0.5) return undefined;
    const [left, top, wide] = turnedTo.rect;
    const x = left + wide / 2 - (turnedTo.fixed ? 0 : camX);
    // A thing beyond the edge gives nothing, and the words go to the middle instead of off the
    // picture.
    return x < 0 || x > this.W ? undefined : { x, y: top - 4 };
  }

  /** Over a speaker's head, and higher when the words would hide the face of somebody who stands beside him. */
  private clearOfFaces(game: Game, said: Line): { x: number; y: number } {
    const { x, y } = this.speechPos(game, said);
    let lift = this.lifts.get(said);
    if (lift === undefined) {
      lift = this.liftOf(game, said, x, y);
      this.lifts.set(said, lift); // Words stand still while others walk past.
    }
    const isRoom = game.mode === 'room' && !game.closeup;
    // Speakers have been moved up with the picture, and their words must follow by the same number
    // of rows.
    return { x, y: y - lift - (isRoom ? Math.round(this.raised.now) : 0) };
  }

  private liftOf(game: Game, said: Line, x: number, y: number): number {
    const { font, W } = this;
    const { zoom } = game.look;
    const speaker = game.actors[said.who];
    const isHere = speaker?.visible && speaker.room === game.roomId;
    // No lift where the place was given, or where no faces of the room are on show the right way
    // up.
    if (said.at || !(isHere || game.turnedTo) || game.closeup || game.mode !== 'room' || game.fx.flip > 0.5) return 0;
    const rows = font.wrap(said.text, said.width ?? this.wrapW);
    const broad = Math.max(...rows.map(font.measure));
    const left = Math.max(4, Math.min(x - broad / 2, W - 4 - broad));
    // Whoever stands far behind a visible speaker may be covered. For a voice from a thing, every
    // other visible actor counts.
    const faces = game.visibleActors
      .filter((actor) => actor !== speaker && (!isHere || actor.y - speaker.y > -24 * zoom))
      .map((actor) => {
        const scale = game.actorScale(actor);
        const top = actor.y - (game.art.costume(actor.costume).h ?? 60) * scale;
        // `broad` reaches to each side of the middle, so the face is twice as wide as that.
        return { x: actor.x - game.camX, top, broad: 9 * zoom * scale, high: 24 * zoom * scale };
      })
      .sort((one, other) => other.top - one.top);
    // Faces come with the lowest first, so words lifted over one are then tested against the next
    // higher one. With words ending at 100 in two rows of 10 and a head top at 90, they end at 89
    // instead, a lift of 11.
    let bottom = y;
    for (const face of faces) {
      const isBeside = face.x + face.broad > left && face.x - face.broad < left + broad;
      const isCovered = bottom > face.top && bottom - rows.length * font.LINE_H < face.top + face.high;
      if (isBeside && isCovered && (!isHere || y - face.top < mostLifted * zoom)) bottom = face.top - 1;
    }
    return y - bottom;
  }

  renderSpeech(game: Game): void {
    const { font, frame } = this;
    const lineOf = (who: string) => game.speech.find((line) => line.who === who)!;
    // The layout asks `over` for each speaker's place, so the lift and the raised picture are
    // already in what comes back.
    const placed = game.bubbles.layout({
      width: this.W,
      height: this.H,
      lineHeight: font.LINE_H,
      wrapAt: this.wrapW,
      measure: font.measure,
      wrap: font.wrap,
      over: (who) => this.clearOfFaces(game, lineOf(who)),
    });
    for (const { x, y, broad, high, rows, line: said } of placed) {
      // Whoever is very tall does not speak into the partner's box.
      const over = y < 24 && !game.cutscene ? Math.max(0, x + broad + 6 - game.INV.x) : 0;
      const middle = x + broad / 2 - over;
      for (const [at, text] of rows.entries()) {
        // Each row gets a dark strip of its own width with 4 pixels to spare on each side, so a
        // short row hides less of the picture.
        const [left, top] = [Math.round(middle - font.measure(text) / 2) - 4, Math.round(y + at * font.LINE_H) - 2];
        this.dim(left, top, left + font.measure(text) + 8, top + font.LINE_H);
      }
      // The letters come after all the strips, or the strip of a lower row could darken the row
      // above it.
      font.block(frame, rows, middle, y + high, Number(said.colour));
    }
  }

  /** A word to the player, above the picture. */
  notify(text: string): void {
    // Goes straight onto the frame, so it must be called after `render`, which would paint over
    // it.
    const { font, W } = this;
    const half = font.measure(text) / 2 + 4;
    this.dim(Math.round(W / 2 - half), 22, Math.round(W / 2 + half), 22 + font.LINE_H);
    font.drawCentered(this.frame, text, W / 2, 24, C.yellow[4]);
  }

  /** Whatever lies behind words and signs steps back. */
  private dim(x0: number, y0: number, x1: number, y1: number): void {
    // The right and lower bounds are not included. Without the clipping in x, a strip at the edge
    // would run on into the neighbouring row.
    const { px, w, h } = this.frame;
    for (let y = Math.max(0, y0); y < Math.min(h, y1); y++)
      for (let at = y * w + Math.max(0, x0); at < y * w + Math.min(w, x1); at++) px[at] = this.dimmed[px[at]!]!;
  }

  // ── What one plays with ──

  renderUI(game: Game): void {
    if (game.mode !== 'room' || game.ended || game.hideUI) return;
    // While somebody speaks in a dialogue there is neither bar nor pointer, as a click then only
    // skips the line.
    if (game.dialog) {
      if (!game.busy) this.drawBar(game);
      this.pointer(game, !game.busy);
      return;
    }
    if (game.cutscene) return;
    if (game.invOpen) this.drawPockets(game);
    if (!game.closeup) this.sign(game.art.icon(game.invOpen ? 'boxOpen' : 'box'), game.INV.x, game.INV.y);
    if (!game.closeup) this.drawVerbs(game);
    this.drawLabel(game);
    // The pointer comes last and lies over all the rest.
    this.pointer(game, true);
  }

  /** Icons and cursors are drawn for the small picture of the series. */
  private sign(buf: Buf, x: number, y: number): void {
    blit(this.frame, enlarged(buf, this.zoom), x, y);
  }

  private drawBar(game: Game): void {
    const { frame, font, zoom } = this;
    const rows = dialogRows(game);
    // The bar also covers the strip the picture has left free: raised by 60 of 200 rows it begins
    // at 140, even if its own top is 150.
    const top = Math.min(barTop(game), this.H - Math.round(this.raised.now));
    panel(frame, 0, top, this.W, this.H - top, C.navy);
    for (const [at, { lines, y }] of rows.entries()) {
      const isHovered = game.hover?.kind === 'opt' && game.hover.i === at;
      const colour = isHovered ? C.yellow[4] : C.grey[5];
      font.draw(frame, `${at + 1}`, BAR.digit * zoom, y + 1, C.grey[3]);
      for (const [row, text] of lines.entries())
        font.draw(frame, text, BAR.x * zoom, y + 1 + row * font.LINE_H, colour);
      if (isHovered) this.sign(game.art.icon(rows[at]!.opt.icon ?? 'q'), 5, top + 4);
    }
  }

  private drawPockets(game: Game): void {
    const { frame, font, zoom } = this;
    const { PANEL } = game;
    panel(frame, 0, PANEL.y, this.W, this.H - PANEL.y, C.oak);
    if (!game.inv.length)
      font.drawCentered(
        frame,
        'Тут пока пусто.',
        this.W / 2,
        Math.round((PANEL.y + this.H - font.LINE_H) / 2),
        C.cream[4],
      );
    for (const [slot, id] of game.inv.entries()) {
      // The grid must match `invSlot`, or clicks would hit other items than the ones drawn here.
      const x = PANEL.x0 + (slot % PANEL.cols) * PANEL.cw;
      const y = PANEL.y + 3 * zoom + Math.floor(slot / PANEL.cols) * PANEL.ch;
      // The held item hangs on the pointer, so its slot stays empty but keeps its line and its
      // place.
      if (id !== game.held) this.sign(game.art.icon(game.itemIcon(id)), x + 1, y + 1);
      line(frame, x + 2, y + PANEL.ch - 1, x + PANEL.cw - 3, y + PANEL.ch - 1, C.oak[1]);
    }
  }

  private drawVerbs({ verb, held, hover, VERBS }: Game): void {
    this.dim(VERBS.x - 1, VERBS.y, VERBS.x + VERBS.w * verbs.length + 1, VERBS.y + VERBS.h);
    for (const [at, id] of verbs.entries()) {
      // With an item in hand the chosen verb is not marked, since clicks then use the item.
      const isHot = (id === verb && !held) || (hover?.kind === 'verb' && hover.verb === id);
      const buf = enlarged(cursor(id, isHot).buf, this.zoom);
      const [x, y] = [VERBS.x + at * VERBS.w + (VERBS.w - buf.w) / 2, VERBS.y + (VERBS.h - buf.h) / 2];
      blit(this.frame, buf, x, y);
    }
  }

  private drawLabel(game: Game): void {
    const text = hoverLabel(game);
    if (!text) return;
    const { hover, mx, my } = game;
    const w = this.font.measure(text);
    // Kept 2 pixels from both edges; when a label is too long for that, its beginning stays
    // visible.
    const x = Math.max(2, Math.min(this.W - 2 - w, Math.round(mx - w / 2)));
    const isExit = hover && 'h' in hover && hover.h.exit;
    const above = my - 16 * this.zoom; // Clear of the pointer.
    // Near the upper edge the label goes below the pointer: at row 10 and zoom 1, above would be
    // -6, so it stands at 22.
    const y = above > 2 ? above : my + 12 * this.zoom;
    this.dim(x - 3, y - 2, x + w + 3, y + this.font.LINE_H - 1);
    this.font.draw(this.frame, text, x, y, isExit ? C.yellow[4] : C.grey[5]);
  }

  pointer(game: Game, active: boolean): void {
    if (!active) return;
    const { mx, my, held, dialog, hover, verb } = game;
    // In a dialogue the ordinary cursor returns even with an item in hand, because one picks
    // answers there.
    if (held && !dialog) {
      const icon = enlarged(game.art.icon(game.itemIcon(held)), this.zoom);
      blit(this.frame, icon, mx - icon.w / 2, my - icon.h / 2);
      return;
    }
    const { buf, hx, hy } = game.look.pointer?.(game) ?? cursor(dialog ? 'use' : verb, hover !== null);
    // The tip `hx`, `hy` is measured on the small drawing and grows with the zoom, or the cursor
    // would point beside its mark.
    this.sign(buf, mx - hx * this.zoom, my - hy * this.zoom);
  }
}

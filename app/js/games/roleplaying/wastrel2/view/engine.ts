/*
 * Runs the picture of the temple. In a frame the floor is brought up to date, the camera follows
 * the hero, and floor, effects and upright things are painted in that order; while a menu lies
 * over it, the time goes into preparing pictures instead. The rules put effects in through
 * methods, and pointer events go the other way, from pixels to a tile that is handed to
 * window.wastrelUI. Both ways depend on the shared camera, which has to be settled before anything
 * is placed on the screen.
 */
import type { Host, Stage } from '#kits/games/stage.ts';
import { createSurface } from '#lib/canvas.ts';
import { distance, type Place } from '#lib/cells.ts';
import type { Vector } from '#lib/vector.ts';
import type { WastrelCharacter } from '../rules/character.ts';
import { layout } from '../rules/layout.ts';
import type { Picture } from '../rules/stage.ts';
import type { WastrelTemple } from '../rules/temple.ts';
import { say } from '../rules/words.ts';
import { Actor, drawLit, type Entity, foresee, forgetPictures } from './actors.ts';
import { drawBlast } from './blast.ts';
import { creatureFigure, playerFigure } from './figures/cast.ts';
import { drawLampGlow, glowOf } from './glow.ts';
import { Ground } from './ground.ts';
import { bloodAt, drawParticles, explosionAt, type Particle } from './particles.ts';
import { Scenery } from './scenery.ts';
import { drawPillar, drawTile, drawTrapPlate } from './tiles.ts';

interface FloatingText {
  text: string;
  x: number;
  y: number;
  color: string;
  alpha: number;
}

const clickSlack = 8;
const lungeReach = 14;
/**
 * Milliseconds, because lunges are timed with performance.now() and not with the engine's own
 * clock.
 */
const lungeDuration = 180;

/** Draws the temple in an isometric projection and turns the pointer into tiles. */
export class WastrelEngine implements Picture {
  readonly canvas: HTMLCanvasElement;
  readonly context: CanvasRenderingContext2D;
  readonly tileW = 64;
  readonly tileH = 32;
  readonly sprites: Record<string, HTMLCanvasElement> = {};
  hoverTile: Place | null = null;
  particles: Particle[] = [];
  /**
   * Kept in screen pixels, unlike particles, which are placed through centreOf; followPlayer
   * therefore has to shift them when it moves the camera.
   */
  floatingTexts: FloatingText[] = [];
  screenShake = 0;
  /** Tiles that a click would lead over, drawn as dots; the interface fills it. */
  route: readonly Place[] = [];
  readonly char: WastrelCharacter;
  readonly temple: WastrelTemple;
  readonly ground: Ground;
  private readonly scenery: Scenery;
  /**
   * Keyed by the entity object itself, so a replaced enemy counts as a new one even on the same
   * tile.
   */
  private readonly actors = new Map<Entity, Actor>();
  /**
   * While ready is false, the next followPlayer jumps to the hero instead of gliding.
   */
  private readonly camera = { x: 0, y: 0, ready: false };
  readonly host: Host;
  /** A menu lies over the picture: it keeps its last frame. */
  isResting = (): boolean => false;
  private readonly stage: Stage;
  /** How far the player has pulled the view away from the hero. */
  private readonly pulled = { x: 0, y: 0 };
  private blasts: (Place & { start: number })[] = [];
  private ahead: Generator<void> | undefined;
  /**
   * Seconds of drawn frames added up. It stands still while the picture rests, so actions and
   * blasts go on afterwards where they stopped.
   */
  private now = 0;
  private readonly lantern = createSurface(420, 210);

  constructor(char: WastrelCharacter, temple: WastrelTemple, stage: Stage) {
    this.char = char;
    this.temple = temple;
    this.stage = stage;
    this.host = stage.host;
    this.canvas = stage.view;
    this.context = stage.view.getContext('2d')!;
    this.context.imageSmoothingEnabled = false;
    // The order matters: the scenery takes the finished pillar sprite and the ground, so both must
    // exist before it.
    this.initSprites();
    this.ground = new Ground(temple, this);
    this.scenery = new Scenery(temple, this.ground, this.sprites.pillar!);
    this.bindEvents();
    stage.frames((seconds) => {
      if (this.isResting()) this.prepare();
      else this.render(seconds);
    });
    // The pictures are kept at module level and would otherwise outlive this engine.
    stage.life.onEnd(forgetPictures);
  }

  // ── Sprites ──

  initSprites(): void {
    this.createTileSprite('#3c342a', '#2b241c', 'floor');
    this.createTileSprite('#443c32', '#322a22', 'floorAlt');
    this.createTileSprite('#4a4238', '#332c24', 'sand');
    this.createTileSprite('#4f463a', '#3a3228', 'sandAlt');
    this.createTileSprite('#4a4a44', '#2c2c2a', 'ceramic');
    this.createTileSprite('#5c574c', '#2c2c2a', 'ceramicAlt');
    this.createPillarSprite();
    this.createTrapSprite();
  }

  createTileSprite(fill: string, edge: string, name: string): void {
    this.sprites[name] = drawTile(this.tileW, this.tileH, fill, edge);
  }

  createPillarSprite(): void {
    this.sprites.pillar = drawPillar(this.tileW, this.tileH);
  }

  createTrapSprite(): void {
    this.sprites.trapPlate = drawTrapPlate(this.tileW, this.tileH);
  }

  // ── Places ──

  /** The upper left corner of the box around a tile's diamond. */
  worldToScreen(x: number, y: number): Place {
    return {
      x: ((x - y) * this.tileW) / 2 - this.camera.x,
      y: ((x + y) * this.tileH) / 2 - this.camera.y,
    };
  }

  private readonly centreOf = (x: number, y: number): Place => {
    const corner = this.worldToScreen(x, y);
    return { x: corner.x + this.tileW / 2, y: corner.y + this.tileH / 2 };
  };

  /**
   * Undoes worldToScreen: with the camera at 0, pixel (96, 80) gives across 1 and down 2.5, so
   * tile (3, 1). The result may lie outside the map.
   */
  screenToWorld(x: number, y: number): Place {
    const across = (x + this.camera.x - this.tileW / 2) / this.tileW;
    const down = (y + this.camera.y) / this.tileH;
    return { x: Math.floor(down + across), y: Math.floor(down - across) };
  }

  /**
   * Rows beyond 12 stay hidden while door_1 is closed, rows beyond 28 while door_blast is. A door
   * that is not in the list hides nothing.
   */
  isTileRevealed(_x: number, y: number): boolean {
    const isClosed = (id: string) => this.temple.doors.some((door) => door.id === id && !door.isOpen);
    if (y > 12 && isClosed('door_1')) return false;
    return !(y > 28 && isClosed('door_blast'));
  }

  /** The picture fills a new size; the next frame draws it. */
  resize(width: number, height: number): void {
    // Setting a canvas size clears the picture and resets the context even if the number is the
    // same, hence the early return and the smoothing switched off again below.
    if (this.canvas.width === width && this.canvas.height === height) return;
    this.canvas.width = width;
    this.canvas.height = height;
    this.context.imageSmoothingEnabled = false;
    this.camera.ready = false;
    // A resting picture gets no frame of its own, so the cleared canvas is drawn again at once,
    // with no time passing.
    if (this.isResting() && this.hasDrawn) this.render(0);
  }

  // ── Effects: the rules call them by name ──

  addExplosionEffect(x: number, y: number): void {
    this.screenShake = 18;
    this.blasts.push({ x, y, start: this.now });
    this.particles.push(...explosionAt(x, y));
  }

  addBloodEffect(x: number, y: number): void {
    this.particles.push(...bloodAt(x, y));
  }

  addFloatingText(text: string, x: number, y: number, color: string): void {
    const place = this.worldToScreen(x, y);
    // Counts the fresh texts nearby, those in their first half second, and starts 14 pixels higher
    // for each: with two of them, 72 pixels above the corner instead of 44.
    const above = this.floatingTexts.filter((other) => other.alpha > 0.75 && Math.abs(other.x - place.x) < 60).length;
    this.floatingTexts.push({
      text: say(text),
      x: place.x + this.tileW / 2,
      y: place.y - 44 - above * 14,
      color,
      alpha: 1,
    });
  }

  triggerAttackAnim(entity: Entity, dx: number, dy: number): void {
    const across = ((dx - dy) * this.tileW) / 2;
    const down = ((dx + dy) * this.tileH) / 2;
    // Gives lunges the same length on the screen in each direction: (1, 0) becomes (32, 16),
    // length 35.8, and so about (12.5, 6.3). The 1 avoids dividing by zero for a step of (0, 0).
    const length = Math.hypot(across, down) || 1;
    const actor = this.actorOf(entity);
    actor.lunge = {
      lx: (across / length) * lungeReach,
      ly: (down / length) * lungeReach,
      start: performance.now(),
      duration: lungeDuration,
    };
    actor.turnTo(dx, dy);
    actor.begin('strike', this.now);
    // A step straight up or down the screen, such as (1, 1), keeps the side the hero faced.
    if (entity === this.char && across !== 0) this.char.facingLeft = across < 0;
  }

  // ── One frame ──

  private actorOf(entity: Entity): Actor {
    let actor = this.actors.get(entity);
    if (!actor) {
      actor = new Actor(entity);
      this.actors.set(entity, actor);
    }
    return actor;
  }

  render(seconds: number): void {
    this.now += seconds;
    this.hasDrawn = true;
    const { context, canvas } = this;
    // This comes first because it may throw the actors away. The hero is updated next, since the
    // camera follows the glided place, and the camera moves before anything is painted.
    this.refresh();
    this.actorOf(this.char).update(this.now);
    this.followPlayer(seconds);
    context.fillStyle = '#000';
    context.fillRect(0, 0, canvas.width, canvas.height);
    const shake = this.shake();
    context.save();
    context.translate(shake.x, shake.y);
    const origin = this.worldToScreen(0, 0);
    // The ground surface has tile (0, 0) at its own origin, which is lined up with that tile on
    // the screen.
    context.drawImage(this.ground.surface.canvas, origin.x - this.ground.originX, origin.y - this.ground.originY);
    this.renderLantern();
    this.renderTraps();
    this.renderRoute();
    this.renderHoverMarker();
    this.renderStanding();
    drawLampGlow(context, this.ground.lamps, this.now, this.centreOf);
    this.renderBlasts();
    this.renderParticles(context);
    context.restore();
    // After the restore, so that texts stay readable while the rest shakes.
    this.renderFloatingTexts();
    this.age(seconds);
    this.drawAhead();
  }

  private hasDrawn = false;
  private painted = '';
  private painting: Iterator<void> | undefined;
  private foreseen = '';

  /** New doors, a new bag on the floor: what was painted no longer fits. */
  private beginPainting(): void {
    const { doors, containers } = this.temple;
    // For example "100 2": the first of three doors open, two bags. Bags are compared by number
    // alone.
    const state = `${doors.map(({ isOpen }) => Number(isOpen)).join('')} ${containers.length}`;
    if (state === this.painted) return;
    this.painted = state;
    // Starts afresh; a painting that was only half done is dropped.
    this.painting = this.ground.painting();
  }

  private refresh(): void {
    // An enemy without an actor means the temple has new inhabitants: the old actors go, the
    // hero's too, which actorOf makes again when asked, and the view returns to the hero without
    // gliding.
    if (this.temple.enemies.some((enemy) => !this.actors.has(enemy))) {
      this.actors.clear();
      this.camera.ready = false;
      this.pulled.x = this.pulled.y = 0;
      for (const enemy of this.temple.enemies) this.actorOf(enemy);
    }
    this.beginPainting();
    if (!this.painting) return;
    // Finishes in one go whatever prepare has left over, because this frame needs the whole floor.
    while (!this.painting.next().done);
    this.endPainting();
  }

  private endPainting(): void {
    this.painting = undefined;
    this.scenery.light();
  }

  /** While somebody reads a menu, the temple behind it is painted piece by piece. */
  private prepare(): void {
    // Works for about 8 milliseconds a frame. The clock is read between steps, so one long step
    // can run over.
    const until = performance.now() + 8;
    this.beginPainting();
    while (this.painting && performance.now() < until) if (this.painting.next().done) this.endPainting();
    if (!this.painting) this.drawAhead(until - performance.now());
  }

  /** Spends what a frame has left on pictures that will be needed. */
  private drawAhead(milliseconds = 3): void {
    const figure = playerFigure(this.char);
    // A changed key means a changed look: pictures foreseen for the old one no longer help, and
    // the work starts again.
    if (figure.key !== this.foreseen) {
      this.foreseen = figure.key;
      this.ahead = foresee(figure);
    }
    const until = performance.now() + milliseconds;
    while (this.ahead && performance.now() < until) if (this.ahead.next().done) this.ahead = undefined;
  }

  private followPlayer(seconds: number): void {
    const { x, y } = this.actorOf(this.char);
    const { pulled } = this;
    if (this.actorOf(this.char).isMoving) {
      // Walking brings the view back to the hero: after 0.2 seconds 37 % of the pull is left.
      pulled.x *= Math.exp(-seconds * 5);
      pulled.y *= Math.exp(-seconds * 5);
    }
    const wantedX = ((x - y) * this.tileW) / 2 + this.tileW / 2 - this.canvas.width / 2 + pulled.x;
    // The 16 pixels place the hero a little below the middle of the picture.
    const wantedY = ((x + y) * this.tileH) / 2 + this.tileH / 2 - this.canvas.height / 2 - 16 + pulled.y;
    const { camera } = this;
    const before = { ...camera };
    // The exponent makes the glide independent of the frame rate: a sixtieth of a second covers
    // about 9.5 % of the way, two of them as much as one frame of double length.
    const share = camera.ready ? 1 - Math.exp(-seconds * 6) : 1;
    // Within 2 pixels the camera rests.
    const near = Math.abs(wantedX - camera.x) + Math.abs(wantedY - camera.y) < 2;
    camera.x = Math.round(near ? camera.x : camera.x + (wantedX - camera.x) * share);
    camera.y = Math.round(near ? camera.y : camera.y + (wantedY - camera.y) * share);
    camera.ready = true;
    // Moves the texts against the camera so that they stay above the place they belong to.
    for (const text of this.floatingTexts) {
      text.x -= camera.x - before.x;
      text.y -= camera.y - before.y;
    }
  }

  private shake(): Place {
    if (this.screenShake < 0.5) return { x: 0, y: 0 };
    // A strength of 18 gives offsets between -9 and 9.
    const part = () => Math.round((Math.random() - 0.5) * this.screenShake);
    return { x: part(), y: part() };
  }

  /** The lantern at the player's belt: it adds the floor's own colours where its light falls. */
  private renderLantern(): void {
    const { x, y } = this.actorOf(this.char);
    const place = this.worldToScreen(x, y);
    const { canvas, context } = this.lantern;
    const [left, top] = [place.x + (this.tileW - canvas.width) / 2, place.y + (this.tileH - canvas.height) / 2];
    const origin = this.worldToScreen(0, 0);
    // Copying clears the last frame's lantern. Then source-in keeps the floor only where the glow
    // has some opacity, so what is added to the picture below has the floor's colours and fades
    // towards the rim.
    context.globalCompositeOperation = 'copy';
    context.drawImage(glowOf([1, 0.84, 0.6]), 0, 0, canvas.width, canvas.height);
    context.globalCompositeOperation = 'source-in';
    const { ground } = this;
    context.drawImage(ground.floor.canvas, origin.x - ground.originX - left, origin.y - ground.originY - top);
    this.context.save();
    this.context.globalCompositeOperation = 'lighter';
    this.context.globalAlpha = 0.62 + 0.04 * Math.sin(this.now * 11);
    this.context.drawImage(canvas, left, top);
    this.context.restore();
  }

  /** The light on somebody who stands there. */
  private lightAt(x: number, y: number): Vector {
    const [red, green, blue] = this.ground.light.at(x + 0.5, y + 0.5);
    const player = this.actorOf(this.char);
    // Full at the hero, where it adds 0.5, and gone at 4.5 tiles: at 2.25 tiles it adds 0.25 to
    // red and less to green and blue.
    const near = Math.max(0, 1 - Math.hypot(player.x - x, player.y - y) / 4.5) * 0.5;
    return [red + near, green + near * 0.86, blue + near * 0.66];
  }

  private renderTraps(): void {
    for (const { x, y, revealed, disarmed } of this.temple.traps) {
      if (!revealed || !this.isTileRevealed(x, y)) continue;
      const place = this.worldToScreen(x, y);
      this.context.globalAlpha = disarmed ? 0.35 : 0.9;
      this.context.drawImage(this.sprites.trapPlate!, place.x, place.y);
    }
    // The loop sets the alpha without save, so it has to be put back for what is drawn next.
    this.context.globalAlpha = 1;
  }

  private renderRoute(): void {
    this.context.fillStyle = 'rgba(0, 255, 68, 0.45)';
    for (const { x, y } of this.route) {
      const place = this.worldToScreen(x, y);
      this.context.beginPath();
      this.context.ellipse(place.x + this.tileW / 2, place.y + this.tileH / 2, 4, 2, 0, 0, 2 * Math.PI);
      this.context.fill();
    }
  }

  renderHoverMarker(): void {
    if (!this.hoverTile) return;
    const { context, tileW, tileH } = this;
    const { x, y } = this.worldToScreen(this.hoverTile.x, this.hoverTile.y);
    context.beginPath();
    context.moveTo(x + tileW / 2, y);
    context.lineTo(x + tileW, y + tileH / 2);
    context.lineTo(x + tileW / 2, y + tileH);
    context.lineTo(x, y + tileH / 2);
    context.closePath();
    context.strokeStyle = 'rgba(0, 255, 68, 0.7)';
    context.lineWidth = 2;
    context.stroke();
  }

  /** Bodies first, then everything upright from the back to the front. */
  private renderStanding(): void {
    const standing: { depth: number; draw: () => void }[] = [];
    const { width, height } = this.canvas;
    const isSeen = (x: number, y: number) => {
      const place = this.worldToScreen(x, y);
      // The margins let things be drawn whose tile lies outside but which reach into the picture;
      // the one below is widest, because things rise upwards from their tile.
      return place.x > -140 && place.x < width + 80 && place.y > -100 && place.y < height + 140;
    };
    for (const [entity, actor] of this.actors) {
      // Comes before the test so that hidden actors keep up as well. The hero was already updated
      // with the same time, so the second call moves nothing.
      actor.update(this.now);
      if (!this.isTileRevealed(Math.floor(actor.x), Math.floor(actor.y)) || !isSeen(actor.x, actor.y)) continue;
      // A greater x + y is nearer to the viewer. A body on (4, 5) counts 8.1, behind a living
      // creature there at 9, but still before what stands at 8.
      const depth = actor.x + actor.y - (entity.hp <= 0 ? 0.9 : 0);
      standing.push({ depth, draw: () => this.renderActor(entity, actor) });
    }
    for (const { x, y, draw } of this.scenery.pieces(this.now)) {
      if (!this.isTileRevealed(x, y) || !isSeen(x, y)) continue;
      const place = this.worldToScreen(x, y);
      standing.push({
        depth: x + y,
        // Drawing waits until actors and scenery are sorted together.
        draw: () => draw(this.context, place.x + this.tileW / 2, place.y + this.tileH / 2),
      });
    }
    standing.sort((one, other) => one.depth - other.depth);
    for (const { draw } of standing) draw();
  }

  private renderActor(entity: Entity, actor: Actor): void {
    const { context, tileW, tileH, char, temple } = this;
    const creature = temple.enemies.find((enemy) => enemy === entity);
    // An entity that is not among the enemies is drawn as the hero.
    const figure = creature ? creatureFigure(creature) : playerFigure(char);
    const picture = actor.pictureOf(figure, this.now);
    const lunge = actor.lungeAt(performance.now());
    const place = this.worldToScreen(actor.x, actor.y);
    const x = Math.round(place.x + tileW / 2 + lunge.x);
    const y = Math.round(place.y + tileH / 2 + lunge.y);

    const { shadow } = picture;
    context.save();
    context.globalAlpha = 0.42;
    // Lays the shadow on the floor: an eighth of a turn, then half the height, the same slant as
    // the tiles. The 128 below is the size that actors.ts asks of shadowOf.
    context.transform(Math.SQRT1_2, Math.SQRT1_2 / 2, -Math.SQRT1_2, Math.SQRT1_2 / 2, x, y);
    context.drawImage(
      shadow.canvas,
      -shadow.x * figure.zoom,
      -shadow.y * figure.zoom,
      128 * figure.zoom,
      128 * figure.zoom,
    );
    context.restore();
    drawLit(context, picture.canvas, x - picture.x, y - picture.y, this.lightAt(actor.x, actor.y));
  }

  private renderBlasts(): void {
    // Draws and tidies up in one pass: a blast stays in the list as long as drawBlast answers
    // true.
    this.blasts = this.blasts.filter(({ x, y, start }) => {
      const centre = this.centreOf(x, y);
      return drawBlast(this.context, centre.x, centre.y - 14, this.now - start, glowOf([1, 0.66, 0.3]));
    });
  }

  renderParticles(context: CanvasRenderingContext2D): void {
    drawParticles(context, this.particles, this.centreOf);
  }

  renderFloatingTexts(): void {
    const { context } = this;
    context.save();
    context.font = 'bold 12px "Courier New", monospace';
    context.textAlign = 'center';
    for (const { text, x, y, color, alpha } of this.floatingTexts) {
      context.globalAlpha = 0.8 * alpha;
      context.fillStyle = '#000';
      context.fillText(text, x + 1, y + 1);
      context.globalAlpha = alpha;
      context.fillStyle = color;
      context.fillText(text, x, y);
    }
    context.restore();
  }

  private age(seconds: number): void {
    // Particle life and the shake count sixtieths of a second, so a slow frame takes off more. A
    // shake of 18 falls below 0.5, where it stops showing, after about 34 ticks.
    const ticks = seconds * 60;
    for (const particle of this.particles) particle.life -= ticks;
    this.particles = this.particles.filter(({ life }) => life > 0);
    for (const text of this.floatingTexts) {
      text.y -= 22 * seconds;
      // A text lives 2 seconds and rises 44 pixels in that time.
      text.alpha -= seconds / 2;
    }
    this.floatingTexts = this.floatingTexts.filter(({ alpha }) => alpha > 0);
    this.screenShake *= 0.9 ** ticks;
  }

  // ── The pointer ──

  /** Furniture and closed doors, then what hangs on walls. */
  private thingAt(x: number, y: number): Place | undefined {
    const standing = this.scenery.pieces(this.now).filter((piece) => {
      const middle = this.centreOf(piece.x, piece.y);
      return this.isTileRevealed(piece.x, piece.y) && piece.covers?.(x - middle.x, y - middle.y);
    });
    // The greatest x + y is the piece drawn last and so lies in front. The length test is needed,
    // since reduce without a start value throws on an empty list.
    if (standing.length > 0) return standing.reduce((one, other) => (other.x + other.y > one.x + one.y ? other : one));
    const hung = layout.signs.find(([, atX, atY, side]) => {
      const corner = this.worldToScreen(atX, atY);
      const isSouth = side === 'south';
      // Each wall face is half a tile wide, 32 pixels. Its foot falls by 1 for 2 pixels along on
      // the south side and rises on the other, and a sign counts from 8 to 50 pixels above that
      // foot.
      const along = x - corner.x - (isSouth ? 0 : this.tileW / 2);
      const foot = corner.y + (isSouth ? this.tileH / 2 + along / 2 : this.tileH - along / 2);
      return along > 3 && along < 29 && foot - y > 8 && foot - y < 50 && this.isTileRevealed(atX, atY);
    });
    return hung && { x: hung[1], y: hung[2] };
  }

  /** What stands or hangs is taller than its tile: pointing at it means its tile, too. In a fight only bodies count. */
  private tileAt({ clientX, clientY }: MouseEvent): Place {
    const box = this.canvas.getBoundingClientRect();
    // Turns page pixels into canvas pixels: on a canvas 800 wide but shown at 400, pixel 100 is
    // 200. The 1 covers a canvas shown without any width.
    const x = ((clientX - box.left) * this.canvas.width) / (box.width || 1);
    const y = ((clientY - box.top) * this.canvas.height) / (box.height || 1);
    const tile = this.screenToWorld(x, y);
    const pointed = this.temple.enemies.find((enemy) => {
      if (enemy.isDead || distance(enemy, tile) > 2.9 || !this.isTileRevealed(enemy.x, enemy.y)) return false;
      const place = this.worldToScreen(enemy.x, enemy.y);
      const tall = enemy.type === 'scorpion' ? 26 : 58;
      // Measured from the middle of the enemy's tile. The lowest 8 pixels do not count, so there
      // the floor under the pointer decides.
      const [aside, above] = [x - place.x - this.tileW / 2, place.y + this.tileH / 2 - y];
      return Math.abs(aside) < 14 && above > 8 && above < tall;
    });
    const meant = pointed ?? (window.wastrelUI?.combat.inCombat ? undefined : this.thingAt(x, y)) ?? tile;
    // A copy, so that the hovered tile is not the enemy object itself and does not move along with
    // it.
    return { x: meant.x, y: meant.y };
  }

  /** Pulls the view along with the pointer, as far as there is something to see. */
  private pull({ movementX, movementY }: PointerEvent): void {
    const share = this.canvas.width / (this.canvas.getBoundingClientRect().width || 1);
    const within = (value: number, most: number) => Math.max(-most, Math.min(most, value));
    const { pulled, camera } = this;
    const before = { ...pulled };
    // Limited to 0.9 of the picture's size each way. The camera takes the same step at once below,
    // so the view sticks to the pointer instead of gliding after it.
    pulled.x = within(pulled.x - movementX * share, this.canvas.width * 0.9);
    pulled.y = within(pulled.y - movementY * share, this.canvas.height * 0.9);
    camera.x += Math.round(pulled.x - before.x);
    camera.y += Math.round(pulled.y - before.y);
  }

  bindEvents(): void {
    const { canvas } = this;
    // The listeners take this signal, so aborting it removes them together.
    const { signal } = this.stage.life;
    /** Pixels that the pointer went since it was pressed: a hand that shakes a little still clicks. */
    let gone = 0;
    const begin = () => {
      gone = 0;
    };
    const move = (event: PointerEvent) => {
      this.hoverTile = this.tileAt(event);
      if (!event.buttons) return;
      gone += Math.abs(event.movementX) + Math.abs(event.movementY);
      if (gone <= clickSlack) return;
      // The pointer is captured once it is a real drag, which then goes on beyond the edge of the
      // canvas.
      if (!canvas.hasPointerCapture(event.pointerId)) canvas.setPointerCapture(event.pointerId);
      this.pull(event);
    };
    canvas.addEventListener('pointerdown', begin, { signal });
    canvas.addEventListener('pointermove', move, { signal });
    canvas.addEventListener(
      'contextmenu',
      (event) => {
        event.preventDefault();
        // The browser's menu is suppressed in either case; the action runs only if the pointer
        // hardly moved.
        if (gone <= clickSlack) window.wastrelUI?.onRightClick();
      },
      { signal },
    );
    canvas.addEventListener(
      'click',
      (event) => {
        const { x, y } = this.tileAt(event);
        // A drag can end in a click event too; the distance gone is what tells the two apart, so
        // it is reset only after this test.
        if (gone <= clickSlack) window.wastrelUI?.onWorldClick(x, y);
        gone = 0;
      },
      { signal },
    );
  }
}

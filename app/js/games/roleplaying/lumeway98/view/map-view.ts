/*
 * Draws the map with its people, things and crew, and moves the crew smoothly over tiles that the
 * rules know only as whole steps. `step` spends the time of a frame on walking, asks the journey
 * for each new tile and records it in `path`; `draw` then reads places between tiles from `path`
 * and `share`. The ground, figures and ring are drawn in map pixels under a doubled scale,
 * darkness and hints afterwards in screen pixels. `draw` also stores the picture's corner, which
 * `goTo` needs to turn a click into a tile. `arrive` sets all walking state anew whenever the map
 * changes or somebody is moved by more than a tile.
 */
import type { Blocks } from '#kits/games/blocks.ts';
import { fillBox } from '#lib/canvas.ts';
import { clamp, mix } from '#lib/numbers.ts';
import { hash } from '../../kit/lumeway/figures/ink.ts';
import { petPicture } from '../art/pets.ts';
import { thingPicture } from '../art/things.ts';
import { tones } from '../art/tiles.ts';
import type { Facing } from '../art/walker.ts';
import { TUNING } from '../data/costs.ts';
import { ENCOUNTERS } from '../data/encounters.ts';
import { ENEMIES } from '../data/enemies.ts';
import { FOLK, speakerName } from '../data/folk.ts';
import { PUZZLES } from '../data/puzzles.ts';
import { QUESTS } from '../data/quests.ts';
import { PETS } from '../data/wardrobe.ts';
import type { Journey } from '../rules/journey.ts';
import { type Entity, MAPS, tileAt } from '../rules/maps.ts';
import { holds } from '../rules/talk.ts';
import { readRow } from '../rules/unit.ts';
import { drawSky, drawSlope } from './night.ts';
import { canvasOf, furniture, groundOf, picture, smallFoePicture, walkerPicture } from './pictures.ts';
import { Stroll } from './stroll.ts';
import { colours, screenSize } from './ui-kit.ts';

const tile = 16;
const zoom = 2;
/**
 * The part of the map that is seen, in map pixels: half the screen each way.
 */
const view = { width: screenSize.width / zoom, height: screenSize.height / zoom };
/** Seconds for a tile. */
const stride = 0.17;

const thing = (id: string) => picture(`thing:${id}`, () => canvasOf(thingPicture(id)));

interface Place {
  x: number;
  y: number;
}

/** The map as one walks on it: pixels of sprites are two of the screen. */
export class MapView {
  private readonly blocks: Blocks;
  private journey: Journey;
  /** Where the crew has been: who leads is going to the first. */
  private path: Place[] = [];
  /**
   * How much of the current step is done: 0 on leaving a tile, 1 on reaching the next. The whole
   * row shares it, so all move in time.
   */
  private share = 1;
  /**
   * The id of the map for which `path` holds; where it differs from the journey's map, `arrive` is
   * due.
   */
  private map = '';
  private time = 0;
  /**
   * Seconds without a step, by which the pet falls asleep.
   */
  private still = 0;
  private shownName = 0;
  private readonly stroll = new Stroll();
  /** Where one leaves this map for the goal, found anew each second. */
  private door: { wanted: string; entity: Entity | undefined } | undefined;
  /** The picture's corner on the map, in pixels of the screen. */
  private corner: Place = { x: 0, y: 0 };

  constructor(blocks: Blocks, journey: Journey) {
    this.blocks = blocks;
    this.journey = journey;
    this.arrive();
  }

  /** Sets out for what lies at a point of the picture; answers whether there is a way. */
  goTo(x: number, y: number): boolean {
    // A tile is 32 screen pixels. A click at 100 with the corner at 60 is 160 on the map, which is
    // tile 5.
    const size = tile * zoom;
    return this.stroll.begin(
      this.journey,
      Math.floor((x + this.corner.x) / size),
      Math.floor((y + this.corner.y) / size),
    );
  }

  private arrive(): void {
    this.stroll.stop();
    const { x, y, map } = this.journey.game.state;
    this.map = map;
    // Everybody starts on the leader's tile, and the others come out one by one as the path grows.
    // Six places serve five walkers, since each needs the place before their own as well.
    this.path = Array.from({ length: 6 }, () => ({ x, y }));
    this.share = 1;
    this.shownName = 3.2;
  }

  get isWalking(): boolean {
    return this.share < 1;
  }

  /** Goes on walking; `wanted` is where the player wants to go, or −1. */
  step(seconds: number, wanted: number): void {
    const { state } = this.journey.game;
    this.time += seconds;
    this.shownName = Math.max(0, this.shownName - seconds);
    // Counted in tiles, not seconds: 0.085 seconds is half a tile. What is left after a tile goes
    // into the next one, so the pace does not hang on the frame rate.
    let left = seconds / stride;
    // A direction from the player cancels the way chosen by a click.
    if (wanted >= 0) this.stroll.stop();
    while (left > 0) {
      if (this.share < 1) {
        const part = Math.min(left, 1 - this.share);
        this.share += part;
        left -= part;
        if (this.share < 1) return;
      }
      // A talk or a battle lets the tile already begun be finished, but no new one is started.
      if (this.journey.talk || this.journey.battle) break;
      const face = wanted < 0 && this.stroll.end ? this.stroll.next(this.journey) : wanted;
      if (face < 0) break;
      // `walk` changes the state itself, so the old place has to be noted before it.
      const before = { x: state.x, y: state.y };
      // A refused step ends the stroll too; otherwise it would push against the same obstacle in
      // each frame.
      if (!this.journey.walk(face)) {
        this.stroll.stop();
        break;
      }
      // Another map, or a move of anything but one tile, is no step to glide along. The crew is
      // put there at once.
      if (state.map !== this.map || Math.abs(state.x - before.x) + Math.abs(state.y - before.y) !== 1) {
        this.arrive();
        return;
      }
      // The new tile goes in front and the oldest falls off, so each follower walks exactly where
      // the leader walked.
      this.path = [{ x: state.x, y: state.y }, ...this.path.slice(0, 5)];
      this.share = 0;
      this.still = 0;
    }
    this.share = 1;
    this.still += seconds;
    // The map can also change without a step made here.
    if (state.map !== this.map) this.arrive();
  }

  /** Where somebody of the crew is now, by their place in the row. */
  private placeOf(index: number): Place {
    // The first goes from `path[1]` to `path[0]`, the second from `path[2]` to `path[1]`, and so
    // on. Indices beyond the path fall back to a place that exists.
    const [to, from] = [this.path[index] ?? this.path[0]!, this.path[index + 1] ?? this.path[index] ?? this.path[0]!];
    return { x: mix(from.x, to.x, this.share), y: mix(from.y, to.y, this.share) };
  }

  private camera(): Place {
    const { rows } = this.journey.map;
    const [width, height] = [rows[0]!.length * tile, rows.length * tile];
    const { x, y } = this.placeOf(0);
    // A map smaller than the room is centred, which makes the corner negative: 160 in a room of
    // 320 gives −80. On a larger one the camera follows the leader and stops at the edges.
    const along = (middle: number, room: number, size: number) =>
      size <= room ? (size - room) / 2 : clamp(middle - room / 2, 0, size - room);
    // The height is counted ten short, so at the lower edge the camera may go ten map pixels past
    // the map.
    return { x: along(x * tile + 8, view.width, width), y: along(y * tile + 4, view.height - 10, height) };
  }

  draw(): void {
    const { pen } = this.blocks;
    const { journey } = this;
    const { map } = journey;
    // The journey may have changed maps since the last step; without this the old path would be
    // used on the new map.
    if (map.id !== this.map) this.arrive();
    const camera = this.camera();
    // Whole screen pixels, so the picture does not lie between two of them.
    const [left, top] = [Math.round(camera.x * zoom), Math.round(camera.y * zoom)];
    // Must be set before `drawOutside`, which reads it for the slope.
    this.corner = { x: left, y: top };
    this.drawOutside(-top, -top + map.rows.length * tile * zoom);
    pen.save();
    pen.imageSmoothingEnabled = false;
    pen.translate(-left, -top);
    pen.scale(zoom, zoom);
    pen.drawImage(groundOf(map.id), 0, 0);
    this.drawWindows(camera);
    this.drawEnd();
    // Whoever stands lower on the map is drawn later and covers those behind. People, things and
    // crew are sorted together for this.
    const figures = [...this.entities(), ...this.crew()].sort((one, other) => one.y - other.y);
    for (const { draw } of figures) draw();
    pen.restore();
    // Darkness goes over the figures but under the hints, which stay readable.
    if (journey.game.state.flags.dark) this.drawDark(left, top);
    this.drawHints(left, top);
  }

  /** The light has gone out in the whole train: one sees one's own hands, and hears where somebody breathes. */
  private drawDark(left: number, top: number): void {
    const { blocks, journey, time } = this;
    const { pen } = blocks;
    const onScreen = ({ x, y }: Place) => [(x + 0.5) * tile * zoom - left, y * tile * zoom - top] as const;
    const [x, y] = onScreen(this.placeOf(0));
    // Beyond the radius of 130 the last colour goes on, so one fill darkens the whole screen
    // around the leader.
    const night = pen.createRadialGradient(x, y, 26, x, y, 130);
    night.addColorStop(0, 'rgba(5,4,14,0.35)');
    night.addColorStop(1, 'rgba(5,4,14,0.97)');
    pen.fillStyle = night;
    pen.fillRect(0, 0, screenSize.width, screenSize.height);
    for (const entity of journey.here()) {
      if (entity.type !== 'npc' || !journey.hasNews(entity.id)) continue;
      const [at, height] = onScreen(entity);
      // Swells between 0.1 and 0.8; `entity.x` shifts the beat so that people in different columns
      // do not breathe together.
      pen.globalAlpha = 0.45 + 0.35 * Math.sin(time * 1.6 + entity.x);
      blocks.text('…', at, height, { align: 'center', bold: true, size: 20, colour: '#c8d0ff' });
      pen.globalAlpha = 1;
    }
  }

  /** A ring on the floor where the mouse has sent the crew. */
  private drawEnd(): void {
    const { end } = this.stroll;
    if (!end) return;
    const { pen } = this.blocks;
    pen.strokeStyle = colours.gold;
    pen.lineWidth = 1;
    pen.beginPath();
    pen.ellipse(end.x * tile + 8, end.y * tile + 12, 7 + Math.sin(this.time * 8), 3.5, 0, 0, 2 * Math.PI);
    pen.stroke();
  }

  /** What lies around a small map: a coach has the night about it, a house has the dark. */
  private drawOutside(from: number, to: number): void {
    const { pen } = this.blocks;
    // Covers the last frame first, since a small map does not fill the screen.
    fillBox(pen, '#06060f', 0, 0, screenSize.width, screenSize.height);
    if (this.journey.map.place !== 'express') return;
    drawSky(pen, from, this.time, !this.isStanding);
    drawSlope(pen, to, -this.corner.x, this.time, !this.isStanding);
  }
  private get isStanding(): boolean {
    // A missing flag counts as 0, which means the train goes. In `lastcoach` it goes whatever the
    // flag says.
    return (this.journey.game.state.flags.at ?? 0) > 0 && this.journey.map.id !== 'lastcoach';
  }

  /** Stars pass behind the windows of a train that goes. */
  private drawWindows(camera: Place): void {
    const { map } = this.journey;
    if (map.place !== 'express' || this.isStanding) return;
    const { pen } = this.blocks;
    // Columns outside the picture are left out.
    const [first, last] = [Math.floor(camera.x / tile), Math.ceil((camera.x + view.width) / tile)];
    pen.fillStyle = '#d8dcff';
    for (let x = Math.max(0, first); x <= last; x++) {
      if (tileAt(map, x, 0) !== '=') continue;
      for (let star = 0; star < 2; star++) {
        // The hash gives each star of each window its own fixed speed and start, so nothing has to
        // be stored.
        const speed = 22 + 40 * hash(x, star, 5);
        // Runs from 12 down to −48, while a window shows 0 to 12: a star is seen for a fifth of
        // its round and then leaves the pane empty for a while.
        const across = 12 - ((this.time * speed + hash(x, star, 6) * 60) % 60);
        if (across >= 0 && across < 12)
          pen.fillRect(x * tile + 2 + Math.floor(across), 4 + Math.floor(hash(x, star, 7) * 4), star ? 2 : 1, 1);
      }
    }
  }

  private entities(): { y: number; draw(): void }[] {
    const { journey } = this;
    const { pen } = this.blocks;
    // Centres a picture over the entity's width in tiles and sets its foot on the tile's lower
    // edge, so tall ones reach upwards. A picture 20 wide on one tile begins 2 pixels to its left;
    // `lift` raises it.
    const put = (canvas: HTMLCanvasElement, { x, y, w }: Entity, lift = 0) =>
      pen.drawImage(
        canvas,
        Math.round(x * tile + (w * tile - canvas.width) / 2),
        Math.round(y * tile + tile - canvas.height + 1 - lift),
      );
    return journey.here().flatMap((entity) => {
      const draw = this.painterOf(entity, put);
      // Types without a painter drop out. An exit is sorted one row higher, so whoever stands on
      // it is drawn over it.
      return draw ? [{ y: entity.y + (entity.type === 'exit' ? -1 : 0), draw }] : [];
    });
  }

  private painterOf(
    entity: Entity,
    put: (canvas: HTMLCanvasElement, entity: Entity, lift?: number) => void,
  ): (() => void) | undefined {
    // The choice of picture is mostly made now, but the drawing waits in the returned function
    // until the figures are sorted.
    const { journey, time } = this;
    const { id, type, x, y } = entity;
    const { state } = journey.game;
    switch (type) {
      case 'npc': {
        const folk = FOLK[id];
        if (folk?.foe) return () => put(smallFoePicture(folk.foe!), entity, Math.sin(time * 2 + x) > 0 ? 1 : 0);
        if (folk?.thing) return () => put(folk.thing === 'dog' ? pet('dog') : thing('chest'), entity);
        // Within two steps a person turns to the leader, farther off they look to the front.
        // Someone at x 5 with the leader at x 3 in the same row gets 1, to the left; on an even
        // diagonal the vertical direction wins.
        const isNear = Math.abs(state.x - x) + Math.abs(state.y - y) < 3;
        const face = !isNear
          ? 0
          : Math.abs(state.x - x) > Math.abs(state.y - y)
            ? state.x < x
              ? 1
              : 2
            : state.y < y
              ? 3
              : 0;
        // The sign for news is hidden during any talk.
        const hasNews = !journey.talk && journey.hasNews(id);
        return () => {
          put(walkerPicture(id, face as Facing, 0), entity, Math.sin(time * 2.2 + x * 2) > 0.9 ? 1 : 0);
          if (hasNews) put(thing('news'), entity, 32 + (Math.sin(time * 3 + x) > 0 ? 1 : 0));
        };
      }
      case 'foe':
        // A group is shown by one of its members, hopping up to 3 pixels.
        return () => put(smallFoePicture(leadOf(id)), entity, Math.abs(Math.sin(time * 3 + x)) * 3);
      case 'chest':
        return () => put(thing(journey.isSpent(entity) ? 'chestOpen' : 'chest'), entity);
      case 'doc':
        return () => put(thing('doc'), entity);
      case 'anchor':
        return () => put(thing('samovar'), entity, Math.sin(time * 9) > 0.8 ? 1 : 0);
      case 'destr':
        return () => put(furniture('crate', 'o'), entity);
      case 'decor':
        return () => put(furniture(id, entity.args[0]), entity);
      case 'switch':
        return () => put(thing(this.switchOf(entity)), entity);
      case 'exit':
        return () => this.drawExit(entity);
      default:
        return undefined;
    }
  }

  private switchOf({ id, args, at }: Entity): string {
    // The piece's number: its first argument, or else `at`. `wordsFor` reads it the same way, and
    // the two must agree or a name would go with the wrong piece.
    const which = Number(args[0] ?? at);
    const state = this.journey.puzzles.stateOf(id)[which] ?? 0;
    // Named by the piece and not by its state, unlike the rest. For `signals` and `alarms` the
    // state's number is part of the name, so each state that can occur needs a picture.
    if (id === 'bags') return `bags${which}`;
    if (id === 'steam') return state ? 'valve' : 'valveShut';
    if (id === 'signals') return `signal${state}`;
    if (id === 'hangers') return state ? 'coatDone' : 'coat';
    if (id === 'snores') return state ? 'sleeperDone' : 'sleeper';
    if (id === 'candles') return state ? 'candle' : 'candleOut';
    if (id === 'keys') return state ? 'pianoKeyDown' : 'pianoKey';
    if (id === 'alarms') return `alarm${state}`;
    return state ? 'windowDone' : 'window';
  }

  private drawExit({ x, y, when }: Entity): void {
    const { pen } = this.blocks;
    const { map } = this.journey;
    // An exit with conditions gets a lit doorway of its own under the glowing strip.
    if (when.length) {
      pen.fillStyle = '#2a1c38';
      pen.fillRect(x * tile + 1, y * tile, 14, 16);
      pen.fillStyle = '#ffe8a8';
      pen.fillRect(x * tile + 3, y * tile + 2, 10, 14);
    }
    const pulse = 0.5 + 0.3 * Math.sin(this.time * 3);
    pen.fillStyle = tones[map.tone]!.trim;
    pen.globalAlpha = pulse;
    // The strip lies along the side one leaves by: left or right in the first and last column,
    // else the upper edge in row 0 and the lower edge in other rows.
    const isAcross = x === 0 || x === map.rows[0]!.length - 1;
    if (isAcross) pen.fillRect(x * tile + (x === 0 ? 0 : 13), y * tile + 1, 3, 14);
    else pen.fillRect(x * tile + 1, y * tile + (y === 0 ? 0 : 13), 14, 3);
    pen.globalAlpha = 1;
  }

  private crew(): { y: number; draw(): void }[] {
    const { state } = this.journey.game;
    const { pen } = this.blocks;
    // 0 is standing; 1 and 2 take turns every 0.13 seconds of walking.
    const walking: 0 | 1 | 2 = this.isWalking ? (Math.floor(this.time / 0.13) % 2 ? 1 : 2) : 0;
    const list = state.party.map((id, index) => {
      const at = this.placeOf(index);
      const ahead = index === 0 ? undefined : this.placeOf(index - 1);
      // Followers closer than 0.3 of a tile to the one ahead are not drawn, so a crew that has
      // just arrived on one tile looks like one person.
      const isThere = index === 0 || Math.hypot(ahead!.x - at.x, ahead!.y - at.y) > 0.3;
      // The leader looks where the state says, even while standing; the others look at whoever
      // goes before them.
      const face = (index === 0 ? state.face : faceTo(at, ahead!)) as Facing;
      const outfit = state.roster[id]?.outfit ?? '';
      // The small amounts settle ties: the crew is drawn over things in the same row, and the
      // leader over those who follow.
      return {
        y: at.y + 0.01 - index * 0.001,
        draw: () => {
          if (!isThere) return;
          const canvas = walkerPicture(id, face, walking, outfit);
          // A faint shadow at the feet, drawn before the figure so that it lies beneath.
          pen.globalAlpha = 0.35;
          pen.fillStyle = '#0a0816';
          pen.fillRect(Math.round(at.x * tile + 3), Math.round(at.y * tile + 13), 10, 3);
          pen.globalAlpha = 1;
          pen.drawImage(canvas, Math.round(at.x * tile - 2), Math.round(at.y * tile + tile - canvas.height + 1));
        },
      };
    });
    const animal = state.pet ? PETS[state.pet] : undefined;
    if (animal) {
      // Right behind the last of the crew. Index 4 is the farthest that still has two places in a
      // path of six.
      const at = this.placeOf(Math.min(4, state.party.length));
      // How soon it sleeps depends on who leads: some leaders have the shorter or longer time of
      // `lazySleep`, as the pet's own list says.
      const isAsleep = this.still > TUNING[animal.lazy.includes(state.party[0]!) ? 'lazySleep' : 'petSleep'];
      const mood = isAsleep ? 'front-sleep' : this.isWalking ? 'side-walk' : 'front-sit';
      // A pet that fears the leader keeps 12 pixels farther to the left and hisses now and then
      // while all stand.
      const isShy = animal.fears.includes(state.party[0]!);
      list.push({
        y: at.y - 0.2,
        draw: () => {
          // The step's number is in the key too, or the walking pet would keep one frame.
          const canvas = picture(`pet:${state.pet}:${mood}:${walking}`, () =>
            canvasOf(petPicture(animal, mood, walking)),
          );
          pen.drawImage(canvas, Math.round(at.x * tile - 8 - (isShy ? 12 : 0)), Math.round(at.y * tile - 3));
          if (isShy && !this.isWalking && Math.sin(this.time) > 0.95)
            this.blocks.text('пшш', at.x * tile - 12, at.y * tile - 4, { size: 7 });
        },
      });
    }
    return list;
  }

  /** What can be done here, where one is, and where one wants to go. */
  private drawHints(left: number, top: number): void {
    const { blocks, journey } = this;
    const { ahead } = journey;
    // An empty text counts as nothing to say, so no box is drawn for an opened chest or a solved
    // puzzle.
    const words = ahead && !journey.talk && this.wordsFor(ahead);
    if (words) {
      // Below, whoever looks down: their own head is where the words would stand.
      const drop = journey.game.state.face === 0 ? tile * zoom + 10 : -34;
      const [x, y] = [(ahead.x + ahead.w / 2) * tile * zoom - left, ahead.y * tile * zoom - top + drop];
      const width = blocks.measure(words, { bold: true }) + 18;
      // Centred over the thing, but kept 4 pixels inside the screen at either side.
      const at = clamp(x - width / 2, 4, screenSize.width - width - 4);
      fillBox(blocks.pen, 'rgba(18,12,40,0.85)', at, clamp(y - 8, 2, 458), width, 20);
      blocks.text(words, at + width / 2, clamp(y - 8, 2, 458) + 14, {
        align: 'center',
        bold: true,
        colour: colours.gold,
      });
    }
    // Among all these people, who is it that one walks with?
    if (!journey.talk && holds(journey.game, 'ticket=0')) {
      const { x, y } = this.placeOf(0);
      blocks.text('Вы', (x + 0.5) * tile * zoom - left, (y + 1) * tile * zoom - top + 14, {
        align: 'center',
        bold: true,
        colour: '#90f0c8',
      });
    }
    const { goal } = journey.log;
    if (goal && !journey.talk) {
      const target = this.targetOf(goal);
      // Names the other map when the goal is not here. With no exit leading that way, it points to
      // the atlas in the menu instead.
      const where = goal.map === this.map ? '' : `${MAPS[goal.map]!.name}${target ? '' : ' (через «Атлас» в меню)'}`;
      const width = Math.max(150, blocks.measure(goal.text) + 22, blocks.measure(where) + 22);
      fillBox(blocks.pen, 'rgba(14,10,34,0.72)', 6, 6, width, where ? 54 : 38);
      blocks.text(QUESTS[goal.quest]!.name, 14, 20, { bold: true, colour: colours.gold, size: 11 });
      blocks.text(goal.text, 14, 36);
      if (where) blocks.text(where, 14, 52, { colour: colours.dim, size: 11 });
      this.pointTo(target, left, top);
    }
    if (this.shownName > 0) this.drawName();
  }

  /** The place's name on a ribbon, for a moment. */
  private drawName(): void {
    const { pen } = this.blocks;
    const { name } = this.journey.map;
    // The same style measures and draws, so the ribbon fits the name.
    const style = { align: 'center', serif: true, bold: true, size: 26, colour: colours.gold } as const;
    const half = this.blocks.measure(name, style) / 2 + 90;
    const middle = screenSize.width / 2;
    const ribbon = pen.createLinearGradient(middle - half, 0, middle + half, 0);
    for (const [at, colour] of [
      [0, 'rgba(14,10,34,0)'],
      [0.3, 'rgba(14,10,34,0.8)'],
      [0.7, 'rgba(14,10,34,0.8)'],
      [1, 'rgba(14,10,34,0)'],
    ] as const)
      ribbon.addColorStop(at, colour);
    // From 3.2 seconds the value stays cut to 1 until the last second, in which the name fades
    // out.
    pen.globalAlpha = clamp(this.shownName);
    pen.fillStyle = ribbon;
    pen.fillRect(middle - half, 64, half * 2, 40);
    this.blocks.text(name, middle, 93, style);
    pen.globalAlpha = 1;
  }

  /** What the journal wants, or the door that leads there. */
  private targetOf({ map, mark }: { map: string; mark: string }): Entity | undefined {
    const { journey } = this;
    if (map === this.map) return journey.here().find((entity) => entity.mark === mark);
    // Changes with either map and with each whole second, so the way is sought once a second and
    // not in every frame. A search that found nothing is remembered as well, because this key is
    // compared and not the entity.
    const wanted = `${this.map} ${map} ${Math.floor(this.time)}`;
    if (this.door?.wanted !== wanted) this.door = { wanted, entity: journey.exitTowards(map) };
    return this.door.entity;
  }

  /** An arrow over it. */
  private pointTo(target: Entity | undefined, left: number, top: number): void {
    if (!target) return;
    const { pen } = this.blocks;
    const bob = Math.sin(this.time * 4) * 3;
    // Exits get the arrow close above them, other things higher, to leave room for the figure.
    const lift = target.type === 'exit' ? 10 : 46;
    const wanted = (target.x + target.w / 2) * tile * zoom - left;
    const x = clamp(wanted, 18, screenSize.width - 18);
    // At least 76 from the top, below the goal's box, which ends at 60.
    const y = clamp(target.y * tile * zoom - top - lift, 76, screenSize.height - 40);
    pen.save();
    pen.translate(x, y);
    // Beside the picture it shows the side where one has to go.
    if (Math.abs(wanted - x) > 12) pen.rotate(wanted < x ? Math.PI / 2 : -Math.PI / 2);
    // After the turn, so the arrow swings along the way it points, sideways too.
    pen.translate(0, bob);
    pen.fillStyle = colours.gold;
    pen.strokeStyle = '#2a1c10';
    pen.lineWidth = 2;
    pen.beginPath();
    pen.moveTo(-8, -9);
    pen.lineTo(8, -9);
    pen.lineTo(0, 3);
    pen.closePath();
    // The outline goes first and the fill covers its inner half.
    pen.stroke();
    pen.fill();
    pen.restore();
  }

  /**
   * An empty answer means there is nothing to offer. In the dark everybody is called the same, so
   * that the hint does not give away who it is.
   */
  private wordsFor(entity: Entity): string {
    const { journey } = this;
    const knows = journey.game.has;
    if (entity.type === 'npc') return journey.game.state.flags.dark ? 'Кто-то дышит' : speakerName(entity.id, knows);
    if (entity.type === 'foe') return 'Ударить первым';
    if (entity.type === 'chest') return journey.isSpent(entity) ? '' : 'Открыть';
    if (entity.type === 'doc') return 'Прочесть';
    if (entity.type === 'anchor') return 'Выпить чаю';
    if (entity.type === 'destr') return 'Разбить';
    if (entity.type === 'decor') return 'Посмотреть';
    if (entity.type === 'switch') {
      if (journey.puzzles.isSolved(entity.id)) return '';
      const { names, name } = PUZZLES[entity.id]!;
      // A puzzle may name its pieces one by one; where it does not, all bear the puzzle's name.
      return names?.[Number(entity.args[0] ?? entity.at)] ?? name;
    }
    return '';
  }
}

/**
 * Has the key that `crew` builds for a pet sitting still, so both places must paint the same
 * picture for it.
 */
const pet = (id: string) => picture(`pet:${id}:front-sit:0`, () => canvasOf(petPicture(PETS[id]!, 'front-sit')));

/**
 * 0 is down, 1 left, 2 right and 3 up. The longer distance decides, a tie goes to the vertical,
 * and the same place gives 0.
 */
const faceTo = (from: Place, to: Place): number =>
  Math.abs(to.x - from.x) > Math.abs(to.y - from.y) ? (to.x < from.x ? 1 : 2) : to.y < from.y ? 3 : 0;

/** Whom one sees of a whole group. */
export function leadOf(encounter: string): string {
  const { enemies, waves } = ENCOUNTERS[encounter]!;
  // A group without `enemies` is judged by its first wave; one of the two has to be there and hold
  // somebody.
  const ids = (enemies ?? waves![0]!).map((entry) => readRow(entry).id);
  // The first boss or elite stands for the group, else simply its first member.
  return ids.find((id) => ENEMIES[id]!.boss || ENEMIES[id]!.elite) ?? ids[0]!;
}

/*
 * Holds the state of the comic and runs it: presses arrive through onButtonPress, step advances
 * one frame, and render hands the state to the painter. The modules for panels, paper, mutants and
 * strikes get the game object itself, so its public fields are what they all share. In play, act
 * starts a blow when a key goes down, and the later steps move everyone and see whether it lands.
 * A saved state covers just the fields named in shape.
 */
import type { Random } from '#lib/random.ts';
import {
  flag,
  list,
  number,
  oneOf,
  orNone,
  putState,
  record,
  type Shape,
  takeState,
  whole,
  wholeRecord,
  word,
} from '#lib/saved-state.ts';
import { inLanguage } from '#shell/texts.ts';
import type { Brush, Cartridge, CartridgeSound, CartridgeState, Pad, PadKey } from '../../kit/cartridge.ts';
import { togglePause } from '../../kit/menu.ts';
import { type Particle, stepFxList } from '../../kit/sprites.ts';
import {
  type Fighter,
  fighterShape,
  floor,
  type Mutant,
  mutantShape,
  newHero,
  newMutant,
  stepFighter,
} from './fighters.ts';
import { presses } from './menus.ts';
import { stepMutants } from './mutants.ts';
import { pages, panelCount } from './pages.ts';
import { paintInkpanel } from './painter.ts';
import { enterPanel, turnPanel, watchPanel } from './panels.ts';
import { drink, foldPlane, type Plane, planeShape, stepBlots, stepPlanes } from './paper.ts';
import { strike, strikeWith } from './strikes.ts';

const modes = ['title', 'play', 'pause', 'lost', 'ending'] as const;
export type Mode = (typeof modes)[number];

/**
 * Each saved field has its check here, and accepts uses the same table. Others, such as frame,
 * menuRow, jukeboxHistory and fx, are left out and do not survive saving.
 */
const shape: Shape = {
  mode: oneOf(...modes),
  page: whole(1, pages.length),
  panel: whole(0, panelCount - 1),
  score: number,
  credits: whole(0, 99),
  cheatUnlocked: flag,
  jukeboxTrack: whole(1, 20),
  shout: word,
  handTimer: number,
  burstTimer: number,
  burstText: word,
  turn: number,
  timer: number,
  chain: whole(0, 2),
  hero: record(fighterShape),
  mutant: record(mutantShape),
  others: list(wholeRecord(mutantShape)),
  planes: list(wholeRecord(planeShape)),
  blots: list(wholeRecord(planeShape)),
  pot: orNone(wholeRecord({ x: number, y: number })),
};

/** What the jukebox of the title plays, track by track. */
const tracks = ['', 'street', 'chief', 'ending'];

/**
 * One running game. It works without sound, since the calls on sound here are skipped when it is
 * null, and random can be passed in to make a run repeatable.
 */
export class InkPanel implements Cartridge {
  readonly id = 'inkpanel';
  readonly sys = 'korvo';
  mode: Mode = 'title';
  page = 1;
  panel = 0;
  score = 0;
  credits = 3;
  cheatUnlocked = false;
  menuRow = 0;
  jukeboxTrack = 14;
  jukeboxHistory: number[] = [];
  shout = 'AAARGH!';
  frame = 0;
  timer = 0;
  /** The editor's hand still draws. */
  handTimer = 0;
  burstTimer = 0;
  burstText = 'POW!';
  burstAt = { x: 128, y: 100 };
  planes: Plane[] = [];
  blots: Plane[] = [];
  fx: Particle[] = [];
  pot: { x: number; y: number } | null = null;
  /** While one panel gives way to the next. */
  turn = 0;
  /** Which blow of a row of three comes next. */
  chain = 0;
  hero: Fighter = newHero();
  mutant: Mutant = newMutant(174, 50);
  others: Mutant[] = [];
  readonly sound: CartridgeSound | null;
  readonly random: Random;

  constructor(sound: CartridgeSound | null = null, random: Random = Math.random) {
    this.sound = sound;
    this.random = random;
    this.reset();
  }

  /**
   * The jukebox has more numbers than tunes, so they wrap around: track 14 gives index 13 % 4 = 1,
   * the street, and track 3 gives index 2, the chief.
   */
  get tune(): string | undefined {
    if (this.mode === 'title')
      return tracks[this.jukeboxHistory.length ? (this.jukeboxHistory.at(-1)! - 1) % tracks.length : 0] || undefined;
    if (this.mode === 'ending') return 'ending';
    return this.panel === panelCount - 1 ? 'chief' : 'street';
  }

  reset(): void {
    this.mode = 'title';
    this.page = 1;
    this.score = 0;
    this.credits = 3;
    this.cheatUnlocked = false;
    this.menuRow = 0;
    this.jukeboxTrack = 14;
    this.jukeboxHistory = [];
    this.frame = 0;
    this.burstTimer = 0;
    this.burstText = 'POW!';
    this.initPage(1);
  }

  /**
   * Brings a new hero with full health to the first panel. The page is set before enterPanel,
   * which receives the game and can read it there.
   */
  initPage(page: number): void {
    this.page = page;
    this.hero = newHero();
    this.shout = page > 1 ? `PAGE ${page}: OH YEAH!` : 'EPISODE 1: INKFALL';
    enterPanel(this, 0);
  }

  get mutants(): Mutant[] {
    return [this.mutant, ...this.others];
  }

  /** The last panel belongs to the hand itself. */
  get isHandFight(): boolean {
    return this.page === pages.length && this.panel === panelCount - 1;
  }

  /**
   * Starting again from 0 makes timer the number of steps since this screen opened.
   */
  show(mode: Mode): void {
    this.mode = mode;
    this.timer = 0;
  }

  onButtonPress(key: PadKey, input: Pad): void {
    // Outside play the table of presses decides. In play the start key is taken out before act, so
    // a pause is possible even in the middle of a blow.
    if (this.mode !== 'play') presses[this.mode](this, key);
    else if (key === 'start') togglePause(this);
    else act(this, key, input);
  }

  step(input: Pad): void {
    // A pause stops both counters, and with them what is animated by frame. The title and the
    // other screens keep counting.
    if (this.mode === 'pause') return;
    this.frame++;
    this.timer++;
    if (this.mode === 'play') play(this, input);
  }

  activateCheat(): string {
    this.cheatUnlocked = true;
    // Goes to the next page, and from the last one back to 1.
    this.initPage((this.page % pages.length) + 1);
    // Set after initPage, which writes a shout of its own.
    this.shout = `OH YEAH! СТРАНИЦА ${this.page}/${pages.length}`;
    this.mode = 'play';
    this.sound?.sfx('cheat');
    return inLanguage([
      `Jukebox код: выбор страницы комикса (Стр. ${this.page}/${pages.length})`,
      `Jukebox code: choose a page of the comic (page ${this.page}/${pages.length})`,
    ]);
  }

  serializeState(): CartridgeState {
    return takeState(this, shape);
  }

  accepts(state: unknown): state is CartridgeState {
    return record(shape)(state);
  }

  restoreState(state?: CartridgeState | null): void {
    if (!state) return;
    putState(this, shape, state, { ...new InkPanel().serializeState(), mode: 'play' });
    // Particles are not saved, so those of the game before must go.
    this.fx = [];
  }

  render(context: Brush): void {
    paintInkpanel(context, this);
  }
}

// ── The fight ──

const free = ['idle', 'walk', 'block'];
/** Three in a row, the third from below. */
const row = ['punch', 'punch2', 'upper'];

/**
 * Starts a blow or a paper plane if the hero is free to act. The press is dropped while a panel
 * turns, after he is beaten, or while another pose such as a punch still runs.
 */
function act(game: InkPanel, key: PadKey, input: Pad): void {
  const { hero } = game;
  const isInAir = hero.y < floor;
  // A jump counts as free only in the air, which is what allows a kick from there.
  const isFree = free.includes(hero.pose) || (isInAir && hero.pose === 'jump');
  if (game.turn > 0 || hero.health <= 0 || !isFree) return;
  if (key === 'x') foldPlane(game);
  else if (key === 'b' || (key === 'a' && isInAir)) strikeWith(game, hero, 'kick');
  else if (key === 'a') {
    // Three presses give punch, punch2 and upper, then the row begins again. With up held the blow
    // is upper at once, yet the row still moves on by one.
    strikeWith(game, hero, input.up ? 'upper' : row[game.chain]!);
    game.chain = (game.chain + 1) % row.length;
  }
}

function play(game: InkPanel, input: Pad): void {
  if (game.burstTimer > 0) game.burstTimer--;
  // While the panel turns nobody moves and nothing flies; only the burst keeps running down.
  if (game.turn > 0) {
    turnPanel(game);
    return;
  }
  if (game.handTimer > 0) game.handTimer--;
  // Gives -1, 0 or 1. Left and right together cancel out, and a beaten hero gets 0.
  const way = game.hero.health > 0 ? Number(input.right) - Number(input.left) : 0;
  stepFighter(game.hero, way, input);
  // The hero has moved already, so his blow is measured from his new place, and it is judged
  // before the mutants take their step.
  for (const mutant of game.mutants) strike(game, game.hero, mutant);
  // Mutants wait until the hand has finished drawing them, while the hero can already walk.
  if (game.handTimer === 0) stepMutants(game);
  stepPlanes(game);
  stepBlots(game);
  stepFxList(game.fx);
  drink(game);
  // Comes last, so that it sees the outcome of the whole step.
  watchPanel(game);
}

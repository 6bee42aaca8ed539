import { Dice } from '#lib/dice.ts';
import { ITEMS } from '../data/items.ts';
import { CLASSES } from '../data/tables.ts';
import type { StoryScript } from '../story/format.ts';
import { SCRIPTS } from '../story/scripts.ts';
import { emptyState, loadArea, refreshPeople, revealAround } from './area.ts';
import { applyLevelUp, autoLevelChoice, levelForXp, recalc, skillValue, XP_MULT } from './character.ts';
import { updateCombat, updateCreature, updateStrikes } from './combat.ts';
import { makeCreature, resetUids } from './creature.ts';
import { addItem } from './goods.ts';
import type { Duel } from './minigames.ts';
import { updateDuel } from './outcomes.ts';
import { chat } from './remarks.ts';
import type { SkimRace } from './skimrace.ts';
import { doTravel, updateDoors, updateThings } from './things.ts';
import type { Twentic } from './twentic.ts';
import type {
  Area,
  AreaState,
  CharacterSpec,
  Creature,
  Door,
  GameEvent,
  Mode,
  OpenDialog,
  SkillId,
  Stack,
  Strike,
  Thing,
} from './types.ts';
import { makeRoom } from './walking.ts';

export interface GameSettings {
  autoPause: boolean;
  autoFight: boolean;
  /** 0 easy, 1 usual, 2 hard. */
  difficulty: number;
}
interface Options {
  seed?: number;
  autoLeader?: boolean;
  autoLevel?: boolean;
  headless?: boolean;
  settings?: Partial<GameSettings>;
  /** Endings that were seen in earlier games. */
  seenEndings?: readonly string[];
}

/**
 * One play-through. It never touches the page: what is to be shown or heard waits in `events`. Each subject is a file of
 * functions that take the game.
 */
export class Game {
  readonly rng: Dice;
  readonly autoLeader: boolean;
  readonly autoLevel: boolean;
  readonly headless: boolean;
  readonly settings: GameSettings;
  readonly seenEndings: readonly string[];
  events: GameEvent[] = [];
  mode: Mode = 'title';
  paused = false;

  flags: Record<string, boolean> = {};
  vars: Record<string, number> = {};
  /** Marks of the words that have counted already. */
  told = '';
  quests: Record<string, number> = {};
  journal: { q: string; s: number; t: number }[] = [];
  xp = 0;
  credits = 0;
  inv: Stack[] = [];
  roster: Record<string, Creature> = {};
  active: string[] = ['player'];
  leaderId = 'player';
  /** Who has fallen at the head of the party, and leads it again after the fight. */
  ledBefore: string | null = null;
  areaStates: Record<string, AreaState> = {};
  shopStock: Record<string, Record<string, number>> = {};
  /** 0 would sell the sea again, 100 would give it back. */
  align = 50;
  time = 0;
  creatures: Creature[] = [];
  objects: Thing[] = [];
  doors: Door[] = [];
  strikes: Strike[] = [];
  area: Area | null = null;
  dialog: OpenDialog | null = null;
  shop: { id: string; n: string; stock: Record<string, number> } | null = null;
  loot: Thing | null = null;
  twentic: Twentic | null = null;
  skimrace: SkimRace | null = null;
  duel: Duel | null = null;
  combat = false;
  log: { text: string; col: string }[] = [];
  stats = { kills: 0, deaths: 0, crits: 0, hurt: 0 };
  customDeck: string[] | null = null;
  pendingAfterDuel = false;
  ending: string | null = null;
  travelTo: { area: string; mark: string } | null = null;
  /** Seconds since the last enemy has fallen. */
  quietT = 0;
  /** Seconds until two companions find something to say. */
  chatT = 30;
  /** Whom the keys walk in this step. */
  steered: Creature | null = null;
  private timers: { t: number; act: () => void }[] = [];
  private seenFrom = '';

  constructor({ seed, autoLeader, autoLevel, headless, settings, seenEndings }: Options = {}) {
    this.rng = new Dice(seed || Math.floor(Math.random() * 1_000_000_000));
    this.autoLeader = autoLeader ?? false;
    this.autoLevel = autoLevel ?? false;
    this.headless = headless ?? false;
    this.settings = { autoPause: true, autoFight: true, difficulty: 1, ...settings };
    this.seenEndings = seenEndings ?? [];
    this.resetState();
  }

  resetState(): void {
    resetUids();
    Object.assign(this, {
      flags: {},
      vars: {},
      told: '',
      quests: {},
      journal: [],
      xp: 0,
      credits: 0,
      inv: [],
      roster: {},
    });
    Object.assign(this, { active: ['player'], leaderId: 'player', areaStates: {}, shopStock: {}, align: 50, time: 0 });
    Object.assign(this, { creatures: [], objects: [], doors: [], strikes: [], area: null, dialog: null, shop: null });
    Object.assign(this, { loot: null, twentic: null, skimrace: null, duel: null, combat: false, log: [] });
    Object.assign(this, { stats: { kills: 0, deaths: 0, crits: 0, hurt: 0 }, customDeck: null, ending: null });
    Object.assign(this, { pendingAfterDuel: false, travelTo: null, timers: [], steered: null, seenFrom: '' });
    this.ledBefore = null;
  }

  newGame(spec: CharacterSpec): void {
    this.resetState();
    const c = makeHero(spec);
    this.roster.player = c;
    this.credits = 40;
    for (const [id, n] of [
      ['medpac', 2],
      ['sec_spike', 1],
      ['card_p2', 1],
      ['card_m2', 1],
      ['card_p3', 1],
      ['card_m3', 1],
      ['bun', 1],
    ] as const)
      addItem(this, id, n);
    for (const stack of this.inv) stack.isNew = false; // One has packed it oneself.
    this.mode = 'play';
    loadArea(this, 'quay', 'a');
    this.script('begin');
  }

  /** Whoever lies in the way of time: the order of a step. */
  update(dt: number): void {
    if (this.mode !== 'play' && this.mode !== 'dialog') return;
    if (this.paused) return;
    this.time += dt;
    this.runTimers(dt);
    if (this.mode === 'play' || this.dialog) {
      for (const c of [...this.creatures]) {
        if (this.mode === 'dialog' && c.faction !== 'neutral') c.anim.t += dt;
        else updateCreature(this, c, dt);
      }
    }
    makeRoom(this, dt);
    this.steered = null;
    if (this.mode !== 'play') return;
    updateStrikes(this, dt);
    updateDuel(this, dt);
    updateDoors(this, dt);
    updateThings(this);
    updateCombat(this, dt);
    const { leader } = this;
    const cell = leader ? `${Math.floor(leader.x)},${Math.floor(leader.z)}` : '';
    if (cell !== this.seenFrom) {
      this.seenFrom = cell;
      revealAround(this);
    }
    chat(this, dt);
    if (this.travelTo) doTravel(this);
  }

  // ── Time and events ──

  later(seconds: number, act: () => void): void {
    this.timers.push({ t: seconds, act });
  }
  /** Nothing is going on that a save could not tell, and nothing is about to happen. */
  get isQuiet(): boolean {
    return this.mode === 'play' && !this.combat && !this.duel && this.timers.length === 0;
  }
  private runTimers(dt: number): void {
    for (const timer of this.timers) timer.t -= dt;
    const due = this.timers.filter(({ t }) => t <= 0).sort((one, other) => one.t - other.t);
    this.timers = this.timers.filter(({ t }) => t > 0);
    for (const { act } of due) act();
  }
  emit(event: GameEvent): void {
    if (this.headless && this.events.length > 400) this.events.splice(0, 200); // Nobody drains them.
    this.events.push(event);
  }
  drain(): GameEvent[] {
    const { events } = this;
    this.events = [];
    return events;
  }
  addLog(text: string, col = '#d8d8d8'): void {
    this.log.push({ text, col });
    if (this.log.length > 200) this.log.splice(0, 100);
  }
  toast(text: string, large = false): void {
    this.emit({ kind: 'toast', text, ...(large && { large }) });
  }
  sfx(id: string): void {
    this.emit({ kind: 'sfx', id });
  }
  say(c: Creature, text: string): void {
    this.emit({ kind: 'float', uid: c.uid, text: `«${text}»`, col: '#ffe8b0' });
    this.addLog(`${c.name}: «${text}»`, '#ffe8b0');
  }
  setMode(mode: Mode): void {
    this.mode = mode;
    this.emit({ kind: 'mode', mode });
  }
  end(id: string): void {
    this.ending = id;
    this.setMode('ending');
  }

  // ── Who is where ──

  get leader(): Creature | null {
    return this.roster[this.leaderId] ?? null;
  }
  get player(): Creature | null {
    return this.roster.player ?? null;
  }
  partyCreatures(): Creature[] {
    return this.active.flatMap((pid) => this.roster[pid] ?? []);
  }
  creatureByUid = (uid: number): Creature | null => this.creatures.find((c) => c.uid === uid) ?? null;
  npc = (id: string): Creature | null => this.creatures.find((c) => c.npcId === id && !c.dead) ?? null;
  areaState(id: string): AreaState {
    this.areaStates[id] ??= emptyState();
    return this.areaStates[id]!;
  }
  removeCreature(c: Creature): void {
    this.creatures = this.creatures.filter((one) => one !== c);
  }
  itemName = (id: string): string => ITEMS[id]?.n ?? id;

  // ── Experience ──

  /** The best of those in the field. */
  bestSkill = (id: SkillId): number => Math.max(0, ...this.partyCreatures().map((c) => skillValue(c, id)));

  gainXp(amount: number): void {
    const n = Math.round(amount * XP_MULT);
    if (n <= 0) return;
    this.xp += n;
    this.addLog(`Опыт +${n}`, '#a0ffa0');
    this.emit({ kind: 'xp', n });
    const level = levelForXp(this.xp);
    for (const [pid, c] of Object.entries(this.roster)) {
      if (c.level >= level) continue;
      if (this.autoLevel || (pid !== 'player' && c.autoLevel)) {
        this.levelTo(c, level);
        this.emit({ kind: 'levelup', pid });
      } else if (c.levelNotified < level) {
        c.levelNotified = level;
        this.emit({ kind: 'levelup', pid });
        this.addLog(`${c.name} может повысить уровень!`, '#ffe080');
      }
    }
  }
  levelTo(c: Creature, level: number): void {
    while (c.level < level) applyLevelUp(c, autoLevelChoice(c));
  }

  addCredits(n: number): void {
    this.credits = Math.max(0, this.credits + n);
  }

  travel(area: string, mark: string): void {
    this.travelTo = { area, mark };
  }

  // ── The story ──

  /** Rules begin scripts here, because scripts call the rules. Answers whether there is such a one. */
  script(id = '', context: Parameters<StoryScript>[1] = {}): boolean {
    SCRIPTS[id]?.(this, context);
    return id in SCRIPTS;
  }
  /** When the dust has settled, the story may have something to say. */
  afterFight(): void {
    this.script('after_fight');
    refreshPeople(this);
  }
}

export const skins = ['#f0c8a8', '#d8a480', '#b07c58', '#7a5238', '#9ab8a0'] as const;
export const hairs = ['#20181c', '#4a3020', '#a85c20', '#d8c070', '#c8c8d0', '#3a7a8a'] as const;

/** A person from what was chosen on the title screen. */
export function makeHero(spec: CharacterSpec): Creature {
  const c = makeCreature('player', { name: spec.name, faction: 'party' });
  const { powers } = CLASSES[spec.cls]!;
  Object.assign(c, { pid: 'player', cls: spec.cls, attrs: { ...spec.attrs }, skills: { ...spec.skills } });
  Object.assign(c, { feats: [spec.feat], powers: [...powers], equip: { ...firstThings[spec.cls] } });
  Object.assign(c.model, { fem: spec.fem, skin: skins[spec.skin] ?? skins[1], hair: hairs[spec.hair] ?? hairs[1] });
  Object.assign(c.model, { top: { sentinel: '#2f6078', wayfarer: '#8a5a2c', broker: '#6a3a6a' }[spec.cls] });
  Object.assign(c, { hp: Number.NaN, maxHp: 0, fp: Number.NaN });
  recalc(c);
  return c;
}
const firstThings: Readonly<Record<string, Creature['equip']>> = {
  sentinel: { r: 'baton', body: 'work_suit', cloak: 'cloak_dust' },
  wayfarer: { r: 'pistol', cloak: 'cloak_dust' },
  broker: { r: 'knife', cloak: 'cloak_dust' },
};

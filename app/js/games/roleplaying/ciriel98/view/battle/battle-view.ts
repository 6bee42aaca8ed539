/*
 * Shows one battle and takes the player's commands for it, while the rules object decides what
 * happens. A command goes to the rules, which answer with events; these are queued, turned into
 * timed clips one by one and played until the queue is empty. Then the view copies the true state
 * from the rules and opens the next menu, question or result, or asks the rules to carry on when
 * no hero is to act. The mode field steers this cycle and decides how keys, clicks and lists are
 * read. Figures keep their own displayed health and position, which may trail the rules while
 * clips still run.
 */
import type { Battle, Command } from '../../rules/battle.ts';
import type { BattleEvent, HitRecord, Unit } from '../../rules/unit.ts';
import { DIFFICULTY, HAZARDS } from '../../tables/groups.ts';
import { CAT_ORDER, CATS, ITEMS, SKILLS } from '../../tables/skills.ts';
import type { Audio } from '../audio.ts';
import type { Pen } from '../kit.ts';
import { beast } from '../pix/beasts.ts';
import { battle as figure, turn } from '../pix/figure.ts';
import { lookNow } from '../pix/looks.ts';
import { type Clip, clipOf } from './clips.ts';
import { drawScreen } from './draw.ts';
import { Sparks } from './sparks.ts';

/**
 * Heroes stand on the right and spread further right by lane; enemies stand on the left and spread
 * further left by slot. These are picture pixels, and pop doubles them for its text.
 */
export const POS = { party: 206, partyShift: 20, front: 130, back: 66, shift: 16 };
/**
 * Heights of the lanes from the upper to the lower. Enemies use their slot as the lane directly,
 * while heroes go through PARTY_LANE first.
 */
export const LANES = [112, 134, 156, 176] as const;
/**
 * Maps a hero's slot to a lane, so slot 0 stands in the second lane and slot 2 in the top one.
 */
export const PARTY_LANE: Readonly<Record<number, number>> = { 0: 1, 1: 2, 2: 0, 3: 3 };
/**
 * The height places damage numbers above the head and sparks on the body. A kind without an entry
 * gets the human height.
 */
export const SHAPES: Readonly<Record<string, { h: number }>> = {
  human: { h: 46 },
  rat: { h: 20 },
  crab: { h: 30 },
  hound: { h: 32 },
  eel: { h: 34 },
  moth: { h: 34 },
  drone: { h: 32 },
  kvarn: { h: 58 },
  sec_mech: { h: 58 },
  gatekeeper: { h: 68 },
};

/**
 * The displayed copy of a unit. Clips change it at the moment something is seen to happen, and
 * settle later overwrites health, row and slot from the rules.
 */
export interface Vis {
  id: string;
  side: 'party' | 'enemy';
  key: string;
  name: string;
  look: string;
  beast: string;
  weapon: string;
  row: 'front' | 'back';
  slot: number;
  fly: boolean;
  hp: number;
  maxhp: number;
  shape: { h: number };
  /**
   * Where the figure is now. It glides towards hx and hy, its home, unless a lunge gives it
   * another goal for a while.
   */
  x: number;
  y: number;
  hx: number;
  hy: number;
  speed: number;
  off: number;
  offY: number;
  alpha: number;
  down: boolean;
  anim: { frame: string; t: number; d: number } | null;
  /**
   * Temporary goal of an attack, dropped by moveVis once t reaches d.
   */
  lunge: { x: number; y: number; t: number; d: number } | null;
  fall: { t: number } | null;
  hurtT: number;
  flash: number;
  /**
   * Seconds left of fading out. While it is above zero it sets alpha, and 0 means that no fade is
   * running.
   */
  fade: number;
}
export interface Category {
  id: string;
  name: string;
  cmds: Command[];
  enabled: boolean;
  /**
   * Reason shown for a disabled category, null when at least one of its commands can be used.
   */
  why: string | null;
}
export interface Region {
  x: number;
  y: number;
  w: number;
  h: number;
  fn: () => void;
  hover?: () => void;
}
export interface BattleResult {
  over: 'win' | 'end' | 'lose';
  help?: boolean;
  res?: Battle['rewards'];
}
interface Options {
  battle: Battle;
  defeats?: number;
  onEnd: (result: BattleResult) => void;
}
interface Host {
  readonly device?: string;
  readonly vn: { sound: Audio; state: { difficulty?: string }; story: { vn: { time: string | null } } };
}

export class BattleView {
  readonly b: Battle;
  readonly vis = new Map<string, Vis>();
  /**
   * Finished pictures by the key built in sprite, so that a figure is rasterised once per look,
   * frame, weapon and side.
   */
  readonly cache = new Map<string, HTMLCanvasElement>();
  readonly sound: Audio;
  mode: 'intro' | 'cmd' | 'skill' | 'target' | 'talk' | 'play' | 'result' = 'intro';
  /**
   * Cursor positions: cat indexes the categories, cmd the open list of commands, answers or
   * results, and tgt the sorted targets.
   */
  sel = { cat: 0, cmd: 0, tgt: 0 };
  /**
   * The command awaiting a target or a way of talking. It is cleared on commit and whenever a new
   * choice begins.
   */
  pending: Command | null = null;
  tgts: string[] = [];
  /**
   * Where back leads from target choice, since a category with a single command never opens the
   * skill list.
   */
  backTo: 'cmd' | 'skill' = 'cmd';
  /**
   * Last category used by each hero id, so that the cursor returns to it on that hero's next turn.
   */
  readonly lastCat = new Map<string, string>();
  /**
   * Turn order frozen for playback, null while the player is choosing.
   */
  tl: string[] | null = null;
  queue: BattleEvent[] = [];
  cur: Clip | null = null;
  pops: { text: string; col: string; x: number; y: number; t: number; life: number }[] = [];
  banner = '';
  speech: { who: string; text: string } | null = null;
  braceShown = false;
  hazardHint = false;
  /**
   * Clickable areas of the current picture. Where they overlap, the one added last wins.
   */
  hits: Region[] = [];
  readonly defeats: number;
  /** A fight is fought in the light of its scene. */
  readonly daytime: string | null;
  res: Battle['rewards'];
  t = 0;
  shake = 0;
  flash = 0;
  talkTo: string | undefined;
  readonly sparks = new Sparks();
  private readonly onEnd: (result: BattleResult) => void;
  private readonly ui: Host;
  /**
   * Guards the result callback so that it runs once at most.
   */
  private isOver = false;

  constructor(ui: Host, { battle, defeats = 0, onEnd }: Options) {
    this.ui = ui;
    this.b = battle;
    this.sound = ui.vn.sound;
    this.defeats = defeats;
    this.daytime = ui.vn.story.vn.time;
    this.onEnd = onEnd;
    // Must come after the battle is stored, because addVis reads the battle state to find each
    // unit's look.
    for (const unit of battle.units) this.addVis(unit);
  }

  // ── Who stands where ──

  addVis(unit: Unit): Vis {
    const { id, side, key, name, beast: kind, weapon, row, slot, fly, hp, maxhp } = unit;
    const vis: Vis = {
      id,
      side,
      key,
      name,
      look: lookNow(this.b.S, unit.look),
      beast: kind,
      weapon,
      row,
      slot,
      fly,
      hp,
      maxhp,
      shape: SHAPES[kind] ?? SHAPES.human!,
      x: 0,
      y: 0,
      hx: 0,
      hy: 0,
      speed: 8,
      off: 0,
      offY: 0,
      alpha: 1,
      down: hp <= 0,
      anim: null,
      lunge: null,
      fall: null,
      hurtT: 0,
      flash: 0,
      fade: 0,
    };
    this.vis.set(id, vis);
    // Placed at once, so a new figure appears at its home instead of sliding in from 0, 0.
    this.place(vis, true);
    return vis;
  }

  /**
   * Derives the standing place from side, row and slot alone. Hero slot 0 maps to lane 1 and
   * stands at 226, 134; an enemy in front slot 2 stands at 98, 156. Flyers are raised by 16, but
   * only in the back row.
   */
  home({ side, row, slot, fly }: Pick<Vis, 'side' | 'row' | 'slot' | 'fly'>): { x: number; y: number } {
    if (side === 'party') {
      const lane = PARTY_LANE[slot] ?? slot;
      return { x: POS.party + lane * POS.partyShift, y: LANES[lane] ?? LANES[0] };
    }
    const x = (row === 'front' ? POS.front : POS.back) - slot * POS.shift;
    return { x, y: (LANES[slot] ?? LANES[0]) - (fly && row === 'back' ? 16 : 0) };
  }

  /**
   * Always moves the home. Without isAtOnce the figure keeps its present position, and moveVis
   * lets it glide there over the next frames.
   */
  place(vis: Vis, isAtOnce: boolean): void {
    const { x, y } = this.home(vis);
    Object.assign(vis, { hx: x, hy: y, ...(isAtOnce && { x, y }) });
  }

  sprite({ side, beast: kind, look, weapon }: Vis, frame: string): HTMLCanvasElement {
    // The side belongs in the key because human figures on the enemy side are mirrored. Without it
    // a hero and an enemy of the same look would share one picture.
    const key = [kind || look, frame, weapon === 'none' ? '' : weapon, side].join(':');
    let picture = this.cache.get(key);
    if (!picture) {
      const raster = kind ? beast(kind, frame) : figure(look, frame, weapon);
      // Only human figures are turned; beasts are used as drawn.
      picture = (side === 'enemy' && !kind ? turn(raster, 'left') : raster).canvas();
      this.cache.set(key, picture);
    }
    return picture;
  }

  // ── What is played back ──

  pop(vis: Vis, text: string, col: string, up = 0): void {
    // Text is placed on a grid twice as fine as the figures, starting at the head. A human at x
    // 226, y 134 gives 452, 176. The last argument lifts a second text so that the two do not
    // cover each other.
    this.pops.push({ text, col, x: vis.x * 2, y: (vis.y - vis.shape.h) * 2 - up, t: 0, life: 1.1 });
  }

  /**
   * Shows damage the rules have already worked out. The displayed health stops at 0, and a colour
   * in the hit record goes before the weak and resist colours.
   */
  hit(vis: Vis, damage: number, hit: Partial<HitRecord>): void {
    vis.hp = Math.max(0, vis.hp - damage);
    const colour = hit.color ?? (hit.weak ? '#ffd040' : hit.resist ? '#a0a0a8' : '#ffffff');
    if (hit.immune) this.pop(vis, hit.telmite ? 'тельмит' : 'нет урона', '#b0b0b8');
    else this.pop(vis, String(damage), colour);
    if (hit.breach) this.pop(vis, 'БРЕШЬ', '#ffa040', 18);
    // A hit without damage still shows its text, but it causes no flinch, sparks or sound.
    if (damage <= 0) return;
    Object.assign(vis, { hurtT: 0.3, flash: 0.08 });
    this.spark(vis, SKILLS[hit.skill ?? '']?.type ?? 'place');
    // Steel rings only when a blade skill strikes a human figure; beasts give the dull sound.
    const isBlade = SKILLS[hit.skill ?? '']?.type === 'blade' && !vis.beast;
    this.sound.sfx(isBlade ? 'clash' : 'hit');
  }

  spark(vis: Vis, kind: string): void {
    this.sparks.burst(kind, vis.x, vis.y - vis.shape.h * 0.55);
  }

  /**
   * Advances the current clip and starts following ones in the same call if they have no length.
   * Only the first clip receives the elapsed time, and the rest begin at 0, so a slow frame does
   * not swallow several events. The loop limit bounds a long run of empty clips.
   */
  play(seconds: number): void {
    let step = seconds;
    for (let count = 0; count < 500; count++) {
      this.cur ??= this.next();
      const { cur } = this;
      if (!cur) {
        this.settle();
        return;
      }
      cur.t += step;
      step = 0;
      for (const hit of cur.hits) {
        // A deed's time is a share of the clip, not seconds: 0.3 in a clip of 0.46 falls at 0.138
        // s.
        if (hit.done || cur.t < hit.at * cur.d) continue;
        // Marked before it runs, so that the same deed is not repeated on a later frame.
        hit.done = true;
        hit.fn();
      }
      // A waiting clip stays even after its time is up, until key clears the flag.
      if (cur.wait || cur.t < cur.d) return;
      // Runs whatever is still outstanding, so ending a clip cannot lose a change to the displayed
      // state.
      for (const hit of cur.hits) if (!hit.done) hit.fn();
      this.cur = null;
      cur.done?.();
    }
  }

  next(): Clip | null {
    const event = this.queue.shift();
    return event ? clipOf(this, event) : null;
  }

  /** Nothing more to show: the next hero chooses, or the fight is over. */
  settle(): void {
    this.banner = '';
    for (const vis of this.vis.values()) {
      // The rules' values replace those the clips arrived at, so a small difference in playback
      // does not last into the next choice.
      const unit = this.b.unit(vis.id)!;
      Object.assign(vis, { hp: unit.hp, row: unit.row, slot: unit.slot });
      this.place(vis, false);
    }
    // The order of these tests matters: a finished battle goes before an open question, and a
    // question before the next hero's menu.
    if (this.b.over) {
      this.mode = 'result';
      this.res = this.b.rewards;
      this.sel.cmd = 0;
      return;
    }
    if (this.b.ask) {
      this.mode = 'talk';
      this.sel.cmd = 0;
      return;
    }
    // Nobody on the player's side is to act, so the rules move on. The mode is left alone, and the
    // new events play from the next update.
    if (!this.hero) {
      this.queue.push(...this.b.proceed([]));
      return;
    }
    this.tl = null;
    this.pending = null;
    this.mode = 'cmd';
    // Gives -1 when this hero has no remembered category or it is no longer offered; the cursor
    // then starts at 0.
    const last = this.cats.findIndex(({ id }) => id === this.lastCat.get(this.hero!.id));
    this.sel = { cat: Math.max(0, last), cmd: 0, tgt: 0 };
  }

  /**
   * Fixes the order of the icons, breach first and cover last, whatever order the effects were
   * gained in. No unit gives no icons.
   */
  statusIcons(unit: Unit | undefined): string[] {
    if (!unit) return [];
    const { status, breach, hacked = 0, rage, disarmed, deflect, evade, guard, covering } = unit;
    const order = ['poison', 'stun', 'fear', 'blind', 'calm', 'saberOff', 'slow', 'suppressed'] as const;
    return [
      ...(breach ? ['breach'] : []),
      ...order.filter((id) => status[id]),
      ...(hacked > 0 ? ['hacked'] : []),
      ...(rage ? ['rage'] : []),
      ...(disarmed ? ['disarmed'] : []),
      ...((deflect?.charges ?? 0) > 0 ? ['deflect'] : []),
      ...(evade ? ['evade'] : []),
      ...(guard ? ['guard'] : []),
      ...(covering ? ['cover'] : []),
    ];
  }

  timelineIds(): string[] {
    const { b, hero, tl } = this;
    if (this.mode === 'play' || this.mode === 'intro') {
      // The rules run ahead of the picture, so playback prefers the order saved at commit and
      // drops units that are no longer active.
      return (tl ?? b.timeline(8)).filter((id) => b.active(b.unit(id)));
    }
    const command = this.mode === 'target' || this.mode === 'talk' ? this.pending : this.lit;
    // Previews the order that the command under the cursor would lead to: the hero, then up to
    // seven forecast turns. In target choice and talk the pending command is used instead.
    return hero && command ? [hero.id, ...b.forecast(hero, command.id, 7)] : b.timeline(8);
  }

  // ── Commands ──

  get hero(): Unit | undefined {
    // Undefined on an enemy's turn, which makes the command methods below return early or empty.
    const unit = this.b.unit(this.b.turn);
    return unit?.side === 'party' ? unit : undefined;
  }

  /**
   * Worked out afresh on each read. Empty categories are removed, so sel.cat counts within the
   * shortened list and not within CAT_ORDER.
   */
  get cats(): Category[] {
    const { hero } = this;
    if (!hero) return [];
    const commands = this.b.offers.commands(hero);
    return CAT_ORDER.map((id): Category => {
      const cmds = commands.filter(({ menu }) => menu === id);
      const enabled = cmds.some((command) => command.enabled);
      return { id, name: CATS[id]!, cmds, enabled, why: enabled ? null : (cmds[0]?.why ?? null) };
    }).filter(({ cmds }) => cmds.length > 0);
  }

  get cmdList(): Command[] {
    return this.cats[this.sel.cat]?.cmds ?? [];
  }

  /** The command whose consequences the strip shows. */
  get lit(): Command | undefined {
    // While categories are being browsed, the first command stands for its whole category.
    return this.cmdList[this.mode === 'skill' ? this.sel.cmd : 0];
  }

  /**
   * Null means that no target has to be picked and the command can go at once. An empty list means
   * that one is needed but nobody qualifies, which choose answers with the refusal sound.
   */
  targetsFor(hero: Unit, command: Command): string[] | null {
    const { id } = command;
    if (id === 'flee') return null;
    // The id after the five characters of "item:" is the key in ITEMS. Items with tempo need no
    // target, and the others offer all heroes.
    if (id.startsWith('item:')) return ITEMS[id.slice(5)]?.tempo ? null : this.b.heroes.map((unit) => unit.id);
    if (id === 'talk' || id === 'bet') return this.b.offers.targets(hero, id);
    const rule = SKILLS[id];
    // Deflect asks for a target from level 3 on. This has to come before the test for self-aimed
    // skills, which could otherwise return null first.
    if (rule?.effect === 'deflect' && (hero.deflectLevel ?? 1) >= 3) return this.b.offers.targets(hero, id);
    if (!rule || rule.target === 'self' || rule.target === 'none') return null;
    return this.b.offers.targets(hero, id);
  }

  /** From the front to the back, from above to below. */
  order(id: string): number {
    const { x, y } = this.tpos(id);
    // Lower numbers come first. The factor keeps x decisive while y stays below 1000: 130, 112
    // gives -129888 and sorts ahead of 66, 112 with -65888.
    return -x * 1000 + y;
  }

  choose(command: Command): void {
    const { hero } = this;
    if (!hero) return;
    // Stored before targets are looked up, because confirm later commits whatever is pending.
    this.pending = command;
    const targets = this.targetsFor(hero, command);
    if (!targets) {
      this.commit(command.id);
      return;
    }
    if (targets.length === 0) {
      this.sound.sfx('no');
      return;
    }
    this.tgts = targets.toSorted((one, other) => this.order(one) - this.order(other));
    this.sel.tgt = 0;
    // Healing items start on the hero with the smallest share of health, not the fewest points: 30
    // of 100 is chosen before 20 of 40. On a tie the earlier one stays.
    if (ITEMS[command.id.slice(5)]?.heal && command.id.startsWith('item:')) {
      const share = (id: string) => this.b.unit(id)!.hp / this.b.unit(id)!.maxhp;
      const weakest = this.tgts.reduce((best, id) => (share(id) < share(best) ? id : best));
      this.sel.tgt = this.tgts.indexOf(weakest);
    }
    this.backTo = this.cmdList.length === 1 ? 'cmd' : 'skill';
    this.mode = 'target';
    this.sound.click();
  }

  /**
   * Sends the choice to the rules and switches to playback. Without a target an item goes to
   * "ciriel", a skill that aims at nothing passes "none", and anything else falls on the hero.
   */
  commit(id: string, target?: string, extra?: string): void {
    const { hero, b } = this;
    if (!hero) return;
    const aimed = target ?? (id.startsWith('item:') ? 'ciriel' : SKILLS[id]?.target === 'none' ? 'none' : hero.id);
    // Read before b.act, since the categories belong to the hero whose turn it still is.
    const cat = this.cats[this.sel.cat];
    if (cat) this.lastCat.set(hero.id, cat.id);
    // The forecast is also taken before acting, as it has to start from the state in which the
    // choice was made.
    this.tl = [hero.id, ...b.forecast(hero, id, 8)];
    this.queue.push(...b.act(id, aimed, extra));
    this.mode = 'play';
    this.pending = null;
    this.sound.click();
  }

  /**
   * Uses the home place rather than the moving one, so sorting and cursor steps do not depend on
   * an animation. Ids that stand for a whole row or a special choice get fixed points.
   */
  tpos(id: string): { x: number; y: number } {
    const vis = this.vis.get(id);
    if (vis) return this.home(vis);
    const places: Readonly<Record<string, { x: number; y: number }>> = {
      front: { x: POS.front, y: LANES[1] },
      frontAll: { x: POS.front, y: LANES[1] },
      back: { x: POS.back, y: LANES[1] },
      clean: { x: POS.front, y: LANES[0] },
      fast: { x: POS.back, y: LANES[0] },
    };
    return places[id] ?? { x: 160, y: 120 };
  }

  /**
   * Picks the nearest target in the pressed direction, counting sideways distance three times.
   * Going down from 130, 112, a target at 114, 134 scores 22 + 48 = 70 and beats one at 98, 156
   * with 44 + 96 = 140.
   */
  moveTarget(dx: number, dy: number): void {
    const { tgts, sel } = this;
    if (tgts.length < 2) return;
    const from = this.tpos(tgts[sel.tgt]!);
    const scores = tgts.map((id, at) => {
      const to = this.tpos(id);
      const [x, y] = [to.x - from.x, to.y - from.y];
      const isAhead = at !== sel.tgt && (!dx || Math.sign(x) === dx) && (!dy || Math.sign(y) === dy);
      if (!isAhead) return Number.POSITIVE_INFINITY;
      return dx ? Math.abs(x) + 3 * Math.abs(y) : Math.abs(y) + 3 * Math.abs(x);
    });
    const best = Math.min(...scores);
    if (Number.isFinite(best)) sel.tgt = scores.indexOf(best);
    else sel.tgt = (sel.tgt + (dx + dy > 0 ? 1 : tgts.length - 1)) % tgts.length;
    this.sound.blip(900);
  }

  /**
   * Turns a row target into the ids of the units standing there, so that the whole row can be
   * marked. Other targets are marked by their own id.
   */
  get marked(): Set<string> {
    if (this.mode !== 'target') return new Set();
    const target = this.tgts[this.sel.tgt];
    if (target === 'front' || target === 'back') return new Set(this.b.inRow(target).map(({ id }) => id));
    if (target === 'frontAll') return new Set(this.b.inRow('front').map(({ id }) => id));
    return new Set(target ? [target] : []);
  }

  /**
   * Predicts in words where a push would lead and changes nothing. A heavy unit's first push is
   * answered before its row is looked at; then come the place behind it and, from the back row,
   * the hazard.
   */
  pushHint(unit: Unit | undefined): string {
    if (!unit) return '';
    const { b } = this;
    if (unit.weight === 'heavy' && unit.pushes < 1) return 'тяжёлый: сдвинет только второй толчок';
    if (unit.row === 'front')
      return b.freeSlot('back', unit.slot) === null ? 'ударится о стоящих сзади' : 'отлетит в задний ряд';
    if (!b.hazard || b.hazard === 'brace') return 'ударится о стену';
    if (unit.boss) return unit.hazardCool > 0 ? 'устоял недавно: ударится о стену' : 'сорвётся на край: –15 % здоровья';
    return `упадёт: ${HAZARDS[b.hazard]!.name}`;
  }

  get resultOptions(): { name: string; fn: () => void }[] {
    if (this.b.over !== 'lose') {
      return [
        {
          name: 'Дальше',
          // The result carries rewards only when there are some.
          fn: () => this.end({ over: this.b.over as 'win' | 'end', ...(this.res && { res: this.res }) }),
        },
      ];
    }
    const { help } = DIFFICULTY[this.ui.vn.state?.difficulty ?? 'normal'] ?? DIFFICULTY.normal!;
    return [
      { name: 'Повторить бой', fn: () => this.end({ over: 'lose' }) },
      ...(help && this.defeats + 1 >= 2
        ? [
            {
              name: 'Повторить с Помощью Силы: +25 % здоровья и Силы',
              fn: () => this.end({ over: 'lose', help: true }),
            },
          ]
        : []),
    ];
  }

  end(result: BattleResult): void {
    // A second key press or click on the result must not report it twice.
    if (this.isOver) return;
    this.isOver = true;
    this.onEnd(result);
  }

  // ── Under the hand ──

  get device(): string | undefined {
    return this.ui.device;
  }

  get wantsBack(): boolean {
    // A question from the rules has to be answered, so talk can be left only when the player
    // opened it.
    return this.mode === 'skill' || this.mode === 'target' || (this.mode === 'talk' && !this.b.ask);
  }

  /** The rows of whichever list is open. */
  get list(): { name: string; enabled: boolean; why: string | null; fn: () => void }[] {
    const { b, mode } = this;
    if (mode === 'result') return this.resultOptions.map(({ name, fn }) => ({ name, enabled: true, why: null, fn }));
    if (mode === 'talk') {
      if (b.ask) {
        return b.ask.options.map(({ id, name }) => ({
          name,
          enabled: true,
          why: null,
          fn: () => {
            // The answer yields events just as a command does, so playback takes over.
            this.queue.push(...b.answer(id));
            this.mode = 'play';
          },
        }));
      }
      const target = b.unit(this.talkTo);
      if (!target) return [];
      return b.offers.approaches(target).map(({ id, name, enabled, why }) => ({
        name,
        enabled,
        why,
        fn: () => this.commit('talk', this.talkTo, id),
      }));
    }
    if (mode === 'skill') {
      return this.cmdList.map((command) => ({
        name: command.name,
        enabled: command.enabled,
        why: command.why,
        fn: () => this.choose(command),
      }));
    }
    return this.cats.map((cat, at) => ({
      name: cat.name,
      enabled: cat.enabled,
      why: cat.why,
      fn: () => this.openCat(at),
    }));
  }

  private openCat(at: number): void {
    // Set first, because cmdList reads the category through it.
    this.sel.cat = at;
    const [only, ...more] = this.cmdList;
    // A list with a single entry would be an empty step, so its command is chosen directly.
    if (only && more.length === 0) this.choose(only);
    else {
      this.mode = 'skill';
      this.sel.cmd = 0;
      this.sound.click();
    }
  }

  private confirm(): void {
    if (this.mode === 'target') {
      const target = this.tgts[this.sel.tgt];
      // Talking needs a second choice: the target is kept in talkTo, and the approach picked next
      // commits both together.
      if (this.pending?.id === 'talk') {
        this.talkTo = target;
        this.mode = 'talk';
        this.sel.cmd = 0;
        this.sound.click();
      } else this.commit(this.pending!.id, target);
      return;
    }
    // Categories have their own cursor; the other lists share sel.cmd.
    const entry = this.list[this.mode === 'cmd' ? this.sel.cat : this.sel.cmd];
    if (entry?.enabled) entry.fn();
    else this.sound.sfx('no');
  }

  private back(): void {
    if (this.mode === 'target') this.mode = this.backTo;
    else if (this.mode === 'skill') this.mode = 'cmd';
    else if (this.mode === 'talk' && !this.b.ask) this.mode = 'target';
    this.sound.blip(500);
  }

  /**
   * Returns false only for an Escape that has no use here, in the intro, during playback or where
   * there is nothing to go back to. Other keys count as handled, even when they do nothing.
   */
  key(code: string): boolean {
    const isOk = code === 'Enter' || code === 'Space';
    if (this.mode === 'intro') {
      if (isOk) {
        this.mode = 'play';
        this.queue.push(...this.b.proceed([]));
        this.sound.sfx('ignite');
      }
      return code !== 'Escape';
    }
    if (this.mode === 'play') {
      if (isOk && this.cur) {
        // The first press releases a waiting clip, which then ends once its time is up. Further
        // presses push the clip ahead by a quarter of a second.
        if (this.cur.wait) this.cur.wait = false;
        else this.cur.t += 0.25;
      }
      return code !== 'Escape';
    }
    if (code === 'Escape' || code === 'Backspace') {
      if (!this.wantsBack) return code === 'Backspace';
      this.back();
      return true;
    }
    // Gives -1, 0 or 1 on each axis, which moveTarget compares directly with the sign of a
    // distance.
    const dx = Number(code === 'ArrowRight' || code === 'KeyD') - Number(code === 'ArrowLeft' || code === 'KeyA');
    const dy = Number(code === 'ArrowDown' || code === 'KeyS') - Number(code === 'ArrowUp' || code === 'KeyW');
    if (isOk) this.confirm();
    else if (dx || dy) this.steer(dx, dy);
    return true;
  }

  private steer(dx: number, dy: number): void {
    if (this.mode === 'target') {
      this.moveTarget(dx, dy);
      return;
    }
    const field = this.mode === 'cmd' ? 'cat' : 'cmd';
    const count = this.list.length;
    // The count is added so that stepping up from the first row wraps to the last: (0 - 1 + 3) % 3
    // is 2.
    if (dy && count) this.sel[field] = (this.sel[field] + dy + count) % count;
    else if (dx > 0 && this.mode === 'cmd') this.confirm();
    else if (dx < 0 && this.mode === 'skill') this.back();
    if (dy) this.sound.blip(700);
  }

  click(x: number, y: number, button: number): void {
    if (button === 2) {
      this.key('Escape');
      return;
    }
    // Searches from the end so that areas added later lie on top. The right and lower edges are
    // excluded, so adjoining areas never both match.
    const region = this.hits.findLast((one) => x >= one.x && x < one.x + one.w && y >= one.y && y < one.y + one.h);
    if (region) {
      // Hovering first moves the cursor to what was clicked, in case the action depends on the
      // selection.
      region.hover?.();
      region.fn();
    } else if (['intro', 'play', 'result'].includes(this.mode)) this.key('Enter');
  }

  hover(x: number, y: number): void {
    this.hits.findLast((one) => x >= one.x && x < one.x + one.w && y >= one.y && y < one.y + one.h)?.hover?.();
  }

  /**
   * The id has to be among the current targets, since confirm reads it back through sel.tgt.
   */
  clickTarget(id: string): void {
    this.sel.tgt = this.tgts.indexOf(id);
    this.confirm();
  }

  // ── Time and picture ──

  update(seconds: number): void {
    this.t += seconds;
    this.shake = Math.max(0, this.shake - seconds);
    this.flash = Math.max(0, this.flash - seconds);
    this.sparks.update(seconds);
    for (const pop of this.pops) pop.t += seconds;
    this.pops = this.pops.filter(({ t, life }) => t < life);
    for (const vis of this.vis.values()) this.moveVis(vis, seconds);
    if (this.mode === 'play') this.play(seconds);
  }

  private moveVis(vis: Vis, seconds: number): void {
    const { anim, lunge } = vis;
    let goal = { x: vis.hx, y: vis.hy };
    if (lunge) {
      lunge.t += seconds;
      // The figure heads for its target during the first 62 % of the lunge, 0.465 s of 0.75, and
      // spends the rest on the way home.
      if (lunge.t < lunge.d * 0.62) goal = lunge;
      if (lunge.t >= lunge.d) vis.lunge = null;
    }
    if (anim) {
      anim.t += seconds;
      if (anim.t >= anim.d) vis.anim = null;
    }
    // Covers a share of the remaining way each frame, so movement slows near the goal. At speed 8
    // and a sixtieth of a second that is about 13 %, or 24 % in a lunge. The cap at 1 keeps a long
    // frame from overshooting.
    const share = Math.min(1, vis.speed * seconds * (lunge ? 1.8 : 1));
    vis.x += (goal.x - vis.x) * share;
    vis.y += (goal.y - vis.y) * share;
    vis.off *= 1 - Math.min(1, 9 * seconds);
    vis.hurtT = Math.max(0, vis.hurtT - seconds);
    vis.flash = Math.max(0, vis.flash - seconds);
    if (vis.fall) {
      vis.fall.t += seconds;
      // Falls with growing speed: after half a second the figure is 40 pixels down and at 0.4
      // alpha.
      vis.offY = vis.fall.t ** 2 * 160;
      vis.alpha = Math.max(0, 1 - vis.fall.t * 1.2);
    }
    if (vis.fade > 0) {
      vis.fade = Math.max(0, vis.fade - seconds);
      // The divisor equals the 0.8 seconds that the clips set, so fading starts fully visible.
      // Change both together. Coming after the fall, this alpha wins when both are running.
      vis.alpha = vis.fade / 0.8;
    }
  }
  draw(pen: Pen): void {
    // Emptied before drawing, so that areas from the previous picture cannot be clicked.
    this.hits = [];
    drawScreen(this, pen);
  }
}

import { distance } from '#lib/cells.ts';
import { mulberry32 } from '#lib/random.ts';
import type { WastrelAudio } from './audio.ts';
import { WastrelCharacter } from './rules/character.ts';
import { WastrelCombat } from './rules/combat.ts';
import { ITEMS_DB } from './rules/items.ts';
import { Journey } from './rules/journey.ts';
import { findPath } from './rules/paths.ts';
import { type SavedJourney, saveJourney } from './rules/saved-journey.ts';
import { stage } from './rules/stage.ts';
import type { Outcome } from './rules/tale.ts';
import type { Conversation } from './rules/talk.ts';
import { WastrelTemple } from './rules/temple.ts';
import { wastrels } from './rules/wastrels.ts';

/** `HandClock` is one. */
interface Clock {
  later(milliseconds: number, act: () => void): void;
  pass(milliseconds?: number): void;
}

const silent = new Proxy({}, { get: () => () => {} }) as WastrelAudio;

/** Plays the game without a page: no picture, no sound, its own time and chance. */
export class Player {
  readonly lines: string[] = [];
  readonly char: WastrelCharacter;
  readonly temple: WastrelTemple;
  readonly combat: WastrelCombat;
  readonly journey: Journey;
  outcome: Outcome | undefined;
  isDead = false;
  private readonly clock: Clock;
  /** How many of the three doors were opened. */
  doors = 0;
  atDoor?: () => void;
  /** Hears what he is about to do; a test may throw there, and he has left. */
  atDeed?: (deed: 'fight' | 'talk' | 'way' | 'clock') => void;
  /** What the game has kept by itself: between two fights, and right before each one and before the charge. */
  kept: SavedJourney | undefined;
  private isFighting = false;
  private isCounting = false;
  /** Chooses an answer by its text; without one, the first is taken. */
  manners: readonly string[] = [];

  constructor(clock: Clock, seed: number, who = 0) {
    this.clock = clock;
    const random = mulberry32(seed);
    const log = (message: string) => void this.lines.push(message);
    this.char = new WastrelCharacter(wastrels[who]);
    this.temple = new WastrelTemple(this.char, silent, log, random);
    this.combat = new WastrelCombat(this.char, this.temple, silent, log, clock.later, random);
    const { char, temple, combat } = this;
    const companion = {
      talk: (conversation: Conversation) => this.talk(conversation),
      setCharge: () => this.setCharge(),
      win: (outcome: Outcome) => {
        this.outcome = outcome;
      },
      passDoor: () => {
        this.doors++;
        this.atDoor?.();
      },
    };
    this.journey = new Journey({ char, temple, combat, audio: silent, log }, companion, clock.later, random);
    stage.wastrelUI = {
      openVossleyDialogue: () => this.journey.openVossley(),
      onPlayerDeath: () => {
        this.isDead = true;
      },
      updateHUD: () => {
        if (combat.inCombat === this.isFighting) return;
        this.isFighting = combat.inCombat;
        this.keep(true);
      },
    };
    this.journey.begin();
  }

  keep(hasFightChanged = false): void {
    const { char, combat, journey, isCounting } = this;
    if ((hasFightChanged || !combat.inCombat) && !isCounting && char.hp > 0 && !journey.isOver)
      this.kept = saveJourney(journey);
  }

  private talk(conversation: Conversation): void {
    for (let count = 0; !conversation.isOver && count < 40; count++) {
      this.atDeed?.('talk');
      const wanted = conversation.answers.findIndex(({ text }) => this.manners.some((part) => text.includes(part)));
      conversation.answer(Math.max(0, wanted));
    }
  }

  private setCharge(): void {
    this.keep();
    this.isCounting = true;
    this.journey.layCharge();
    this.clock.later(15_000, () => {
      this.isCounting = false;
      this.journey.explode();
    });
    this.atDeed?.('clock');
  }

  get isOver(): boolean {
    return this.isDead || this.outcome !== undefined;
  }

  /** Goes somewhere, fights whatever it meets on the way, and tries again until it is there. */
  visit(x: number, y: number, isDone: () => boolean): void {
    for (let attempt = 0; attempt < 30 && !isDone() && !this.isOver; attempt++) {
      this.atDeed?.('way');
      this.journey.go(x, y);
      this.clock.pass(60_000);
      this.fight();
      this.recover(0.75);
      this.clearWay();
    }
  }

  search(name: string): void {
    const container = this.temple.containers.find((one) => one.name === name);
    if (container) this.visit(container.x, container.y, () => container.looted);
  }

  wait(seconds: number): void {
    this.clock.pass(seconds * 1000);
  }

  stand(x: number, y: number): void {
    this.visit(x, y, () => this.char.x === x && this.char.y === y);
  }

  /** Plates that were noticed are disarmed, as far as they can be reached. */
  private clearWay(): void {
    for (const trap of this.temple.traps) {
      if (!trap.revealed || trap.disarmed || distance(trap, this.char) > 4 || this.combat.inCombat) continue;
      for (let attempt = 0; attempt < 12 && !trap.disarmed && !this.isOver; attempt++) {
        this.journey.go(trap.x, trap.y);
        this.clock.pass(60_000);
        this.fight();
      }
    }
  }

  private recover(share: number): void {
    for (const id of ['kelp', 'antidote', 'kit']) {
      while (!this.isOver && this.char.hp < this.char.maxHp * share && this.char.count(id)) {
        if (!this.combat.useAid(id)) return;
      }
    }
  }

  fight(): void {
    for (let turn = 0; turn < 60 && this.combat.inCombat && !this.isOver; turn++) {
      this.atDeed?.('fight');
      this.recover(0.4);
      for (let deed = 0; deed < 12 && this.combat.inCombat && this.act(); deed++) this.clock.pass(60_000);
      if (this.combat.inCombat && !this.isOver) this.combat.toggleOrEndTurn();
      this.clock.pass(60_000);
    }
  }

  /** One blow, or one step towards the nearest enemy. */
  private act(): boolean {
    const { char, combat, temple } = this;
    const enemies = combat.activeCombatants.filter(({ isDead, state }) => !isDead && state === 'hostile');
    const enemy = enemies.sort((one, other) => distance(one, char) - distance(other, char))[0];
    if (!enemy || this.isOver) return false;
    if (combat.chanceToHit(enemy) !== undefined) return char.ap >= combat.costOf() && combat.executePlayerAttack(enemy);
    const reach = ITEMS_DB[char.weapon]!.reach ?? 1.5;
    const isNear = (x: number, y: number) => distance({ x, y }, enemy) <= reach;
    const step = findPath(char, isNear, (x, y) => temple.isWalkable(x, y, true))?.[0];
    return step !== undefined && char.ap > 0 && combat.handleCombatTileClick(step.x, step.y);
  }
}

interface Goal {
  name: string;
  isDone(player: Player): boolean;
  act(player: Player): void;
  most: number;
}

const goal = (name: string, act: Goal['act'], isDone: Goal['isDone']): Goal => ({ name, act, isDone, most: 3 });
const loot = (name: string) =>
  goal(
    name,
    (player) => player.search(name),
    ({ temple }) => temple.containers.some((one) => one.name === name && one.looted),
  );
const open = (id: string, x: number, y: number) =>
  goal(
    id,
    (player) => player.visit(x, y, () => player.temple.isOpen(id)),
    ({ temple }) => temple.isOpen(id),
  );

/** The whole road: the token, the hall, the guardian, the blast door, the examination, the lamp, the light. */
export const road: readonly Goal[] = [
  loot('Таз для подношений'),
  loot('Ящик дежурного'),
  open('door_1', 18, 12),
  loot('Шкаф спецодежды'),
  goal(
    'the life vest',
    ({ char }) => char.equip('vest'),
    ({ char }) => char.clothes === 'vest',
  ),
  loot('Стол преподавателя'),
  goal(
    'the charge',
    (player) => {
      if (player.temple.vossley?.isDead) player.search('Мешок привратника');
      else {
        player.stand(15, 26);
        // Who has left while he was spoken to goes up to him once more.
        const { char, temple } = player;
        player.visit(13, 26, () => char.count('charge') > 0 || temple.vossley!.isDead);
      }
      player.fight();
    },
    ({ char, journey }) => char.count('charge') > 0 || journey.isChargeLaid,
  ),
  loot('Сундук привратника'),
  goal(
    'the charge at its door',
    (player) => player.visit(15, 28, () => player.journey.isChargeLaid),
    ({ journey }) => journey.isChargeLaid,
  ),
  goal(
    'the blast',
    (player) => {
      player.stand(20, 25);
      player.wait(20);
    },
    ({ temple }) => temple.isOpen('door_blast'),
  ),
  loot('Вещмешок'),
  open('door_store', 20, 34),
  loot('Ящик с лампой'),
  goal(
    'the light',
    (player) => player.stand(3, 36),
    ({ outcome }) => outcome !== undefined,
  ),
];

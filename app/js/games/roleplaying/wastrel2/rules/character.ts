import { between, type Random } from '#lib/random.ts';
import { ITEMS_DB, type Item } from './items.ts';
import type { Log } from './stage.ts';
import { type Wastrel, wastrels } from './wastrels.ts';
import { say } from './words.ts';

export type Stat = 'strength' | 'perception' | 'endurance' | 'charisma' | 'wits' | 'agility';
export type Skill = 'melee' | 'ranged' | 'traps' | 'speech' | 'medicine';

/** Experience with which each level begins; the first entry is level 1. The temple has some 1300 to give. */
const levels = [0, 150, 400, 750, 1200];
const skillPointsOfLevel = 15;

/** The player character: what it is, can do and carries. */
export class WastrelCharacter {
  id = '';
  name = '';
  stats!: Record<Stat, number>;
  skills!: Record<Skill, number>;
  level = 1;
  xp = 0;
  skillPoints = 0;
  hp = 0;
  ap = 0;
  poison = 0;
  x = 0;
  y = 0;
  facingLeft = false;
  items: Record<string, number> = {};
  weapon = 'fists';
  clothes = '';
  /** Called at each new level, for the fanfare. */
  onLevelUp?: () => void;

  constructor(wastrel: Wastrel = wastrels[0]!) {
    this.become(wastrel);
  }

  /** Begins anew as one of the three who can be sent. */
  become({ id, name, stats, skills, items, weapon, clothes }: Wastrel): void {
    this.id = id;
    this.name = name;
    this.stats = { ...stats };
    this.skills = { ...skills };
    this.level = 1;
    this.xp = this.skillPoints = this.poison = 0;
    this.items = { ...items };
    this.weapon = weapon;
    this.clothes = clothes;
    this.hp = this.maxHp;
    this.ap = this.maxAp;
  }

  get maxHp(): number {
    return 22 + this.stats.strength + 2 * this.stats.endurance + (this.level - 1) * (3 + (this.stats.endurance >> 1));
  }

  get maxAp(): number {
    return 5 + (this.getEffectiveStat('agility') >> 1);
  }

  get armourClass(): number {
    return this.getEffectiveStat('agility') + (ITEMS_DB[this.clothes]?.armour ?? 0);
  }

  get nextLevelAt(): number | undefined {
    return levels[this.level];
  }

  /** Poison makes clumsy and short-sighted. */
  getEffectiveStat(stat: Stat): number {
    const weakened = this.poison > 0 && (stat === 'agility' || stat === 'perception') ? 1 : 0;
    return Math.min(10, Math.max(1, this.stats[stat] - weakened));
  }

  count(id: string): number {
    return this.items[id] ?? 0;
  }

  get hasAid(): boolean {
    return Object.keys(this.items).some((id) => ITEMS_DB[id]?.heals);
  }

  addItem(id: string, count = 1): void {
    const left = this.count(id) + count;
    if (left > 0) this.items[id] = left;
    else delete this.items[id];
  }

  addXp(amount: number, log?: Log): void {
    this.xp += amount;
    log?.(say`Получено опыта: ${amount}.`);
    while (this.nextLevelAt !== undefined && this.xp >= this.nextLevelAt) this.reachLevel(log);
  }

  private reachLevel(log?: Log): void {
    const before = this.maxHp;
    this.level++;
    this.hp += this.maxHp - before;
    this.skillPoints += skillPointsOfLevel;
    log?.(say`Новый уровень: ${this.level}! Очков навыков: ${this.skillPoints} (лист персонажа, клавиша C).`);
    this.onLevelUp?.();
  }

  train(skill: Skill): boolean {
    if (this.skillPoints < 1 || this.skills[skill] >= 120) return false;
    this.skillPoints--;
    this.skills[skill]++;
    return true;
  }

  /** Takes a weapon in hand or puts clothes on; what is worn already is put away. */
  equip(id: string): void {
    const { kind } = ITEMS_DB[id] ?? {};
    if (kind === 'weapon') this.weapon = this.weapon === id ? 'fists' : id;
    if (kind === 'clothes') this.clothes = this.clothes === id ? '' : id;
  }

  /** Answers the hit points that came back, or nothing if there is none of it. */
  useAid(id: string, random: Random): number | undefined {
    const item: Item | undefined = ITEMS_DB[id];
    if (!item?.heals || !this.count(id)) return undefined;
    this.addItem(id, -1);
    if (item.cures) this.poison = 0;
    const before = this.hp;
    const skilled = 1 + this.skills.medicine / 200;
    this.hp = Math.min(this.maxHp, this.hp + Math.round(between(random, ...item.heals) * skilled));
    return this.hp - before;
  }
}

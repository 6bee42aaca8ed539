/*
 * Answers what a hero's menu holds. commands lists skills, talk, items and flight, targets gives
 * the choices for one command, and approaches the ways to talk to a foe. It reads the Battle and
 * changes nothing. What cannot be done now mostly stays in the list, disabled, with the reason in
 * why; a null why means enabled.
 */
import { ENEMIES } from '../tables/enemies.ts';
import { TALK } from '../tables/groups.ts';
import { HEROES } from '../tables/heroes.ts';
import { ITEMS, SKILLS } from '../tables/skills.ts';
import type { Battle, Command } from './battle.ts';
import type { Unit } from './unit.ts';

/** What a hero can do now, to whom, and why not. */
export class Offers {
  private readonly battle: Battle;

  constructor(battle: Battle) {
    this.battle = battle;
  }

  /**
   * The argument is a flag tied to this group, so a reason found for one group does not help
   * against another.
   */
  private get canPersuade(): boolean {
    return Boolean(this.battle.S.flags[`reason_${this.battle.groupId}`]);
  }

  commands(hero: Unit): Command[] {
    const skills = Object.keys(HEROES[hero.id]!.skills)
      .filter((id) => SKILLS[id]!.menu !== 'none' && this.battle.knows(hero, id))
      .map((id): Command => {
        const { menu, name, about, cost } = SKILLS[id]!;
        const why = this.refusal(hero, id);
        return { id, menu, name, about, cost, enabled: !why, why };
      });
    // Used up or unknown items are left out, not greyed. The 'item:' prefix keeps their ids from
    // being taken for skill ids.
    const items = Object.entries(this.battle.S.items)
      .filter(([id, count]) => count > 0 && ITEMS[id])
      .map(
        ([id, count]): Command => ({
          id: `item:${id}`,
          menu: 'item',
          name: `${ITEMS[id]!.name} × ${count}`,
          about: ITEMS[id]!.about,
          cost: 0,
          enabled: true,
          why: null,
        }),
      );
    const plain = (id: string, menu: string, name: string, about: string, why: string | null): Command => ({
      id,
      menu,
      name,
      about,
      cost: 0,
      enabled: !why,
      why,
    });
    const talk = plain(
      'talk',
      'talk',
      'Заговорить',
      'Человек с шестом тоже человек.',
      this.battle.group.noTalk ? 'не до разговоров' : null,
    );
    // The bet is open until Ciriel's first counted turn; no entry in turns counts as none taken.
    const canBet = (this.battle.turns.ciriel ?? 0) === 0 && !this.battle.bet && this.battle.S.credits >= 5;
    const bet = plain(
      'bet',
      'talk',
      'Пари с собой',
      'Десять кредитов на то, что будет быстро или чисто.',
      this.battle.bet ? 'уже поспорили' : canBet ? null : 'поздно спорить',
    );
    const flee = plain('flee', 'away', 'Отойти', 'Дорога подождёт.', this.battle.noFlee ? 'некуда' : null);
    return [...skills, talk, ...(hero.id === 'ciriel' ? [bet] : []), ...items, flee];
  }

  /**
   * The first reason that holds is the one shown, so want of fp hides a suppressed or saberOff
   * status. A cost equal to the fp left is still allowed.
   */
  private refusal(hero: Unit, id: string): string | null {
    const { cost, menu, type } = SKILLS[id]!;
    if (cost > hero.fp) return 'не хватает Силы';
    if (hero.status.suppressed && menu === 'force') return 'Сила заглушена';
    if (hero.status.saberOff && type === 'blade') return 'клинок погас';
    return null;
  }

  /**
   * The strings are not always unit ids: a bet answers with its two kinds, a 'row' skill with row
   * names. Whoever takes the choice must read it by the command. Commands without a rule, such as
   * items and flight, get an empty list.
   */
  targets(hero: Unit, command: string): string[] {
    if (command === 'bet') return ['fast', 'clean'];
    if (command === 'talk')
      return this.battle.enemies.filter(({ kind, talked }) => kind === 'sentient' && !talked).map(({ id }) => id);
    const rule = SKILLS[command];
    const enemies = this.battle.enemies.map(({ id }) => id);
    switch (rule?.target) {
      case 'front': {
        // Once nobody stands in front, the ones behind can be reached too.
        const front = this.battle.inRow('front');
        return (front.length > 0 ? front : this.battle.enemies).map(({ id }) => id);
      }
      case 'row':
        // A blade reaches the nearest row that has anybody in it: the front if held, otherwise the
        // back. Other types may choose between both, and an empty row is not offered.
        return (['front', 'back'] as const)
          .filter((row) => this.battle.inRow(row).length > 0)
          .slice(0, rule.type === 'blade' ? 1 : 2);
      case 'ally':
        // Nobody can cover himself; other skills for allies may be turned on the hero who uses
        // them.
        return this.battle.heroes.filter(({ id }) => rule.effect !== 'cover' || id !== hero.id).map(({ id }) => id);
      case 'enemy':
        // Pulling needs somebody in the back row, so the list can be empty while foes still stand
        // in front.
        return rule.effect === 'pull' ? this.battle.inRow('back').map(({ id }) => id) : enemies;
      default:
        return rule?.effect === 'deflect' ? enemies : [];
    }
  }

  approaches(target: Unit): { id: string; name: string; enabled: boolean; why: string | null }[] {
    return Object.entries(TALK.approaches).map(([id, name]) => {
      // Persuading hangs on the group's flag, 'mind' on the foe's own strongMind.
      const why =
        id === 'persuade' && !this.canPersuade
          ? 'нет довода'
          : id === 'mind' && ENEMIES[target.key]!.strongMind
            ? 'не поддаётся внушению'
            : null;
      return { id, name, enabled: !why, why };
    });
  }
}

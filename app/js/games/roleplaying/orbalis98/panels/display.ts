/*
 * Keeps the overlay of the running game in step with it: the plate of the target, the log, the
 * party, the action buttons and the pause sign. The constructor builds the frame once, and update
 * then fills it from the UI and the game. The log, the party and the actions each make a key from
 * what they show and rebuild their nodes only when that key differs from the last one. Health and
 * power bars change too often for that, so they are set on each update without a rebuild.
 */
import { ITEMS } from '../data/items.ts';
import { CLASSES, FEATS, POWERS } from '../data/tables.ts';
import { defense, hasEffect, hasFeat, levelForXp, weaponOf } from '../rules/character.ts';
import { nearestHostileTo } from '../rules/combat.ts';
import { cmdAttack, cmdItem, cmdPower } from '../rules/commands.ts';
import { countItem } from '../rules/goods.ts';
import type { Creature } from '../rules/types.ts';
import type { UI } from '../ui.ts';
import { button, make, portrait } from './parts.ts';

/**
 * The inner element is the filling. It has to stay the first child, because fill sets the width
 * there.
 */
const bar = (name: string) => make('div', `orb-bar ${name}`, make('i'));
/**
 * The share is held between 0 and 1: 30 of 40 points give 75%, and health below zero gives an
 * empty bar.
 */
const fill = (element: Element, share: number): void => {
  (element.firstElementChild as HTMLElement).style.width = `${Math.max(0, Math.min(1, share)) * 100}%`;
};

/** What lies over the view while one plays. */
export class Display {
  readonly element = make('div', 'orb-hud');
  private readonly target = make('div', 'orb-target');
  private readonly log = make('div', 'orb-log');
  private readonly party = make('div', 'orb-party');
  private readonly actions = make('div', 'orb-actions');
  private readonly pause = make('div', 'orb-pause', 'Пауза. Пробел, чтобы продолжить');
  private readonly ui: UI;
  /** What is shown now: the page is touched only when it changes. */
  private logKey = '';
  private partyKey = '';
  private actKey = '';

  constructor(ui: UI) {
    this.ui = ui;
    // Each row holds the label, the id for the side panel and a letter. The letter is only a
    // tooltip here; no key is bound by it.
    const panels = [
      ['Герой', 'sheet', 'C'],
      ['Вещи', 'bag', 'I'],
      ['Журнал', 'journal', 'J'],
      ['Карта', 'map', 'M'],
      ['Колода', 'deck', 'K'],
    ] as const;
    const entries = panels.map(([name, id, key]) => {
      const entry = button(name, () => ui.side.open(id));
      entry.title = key;
      return entry;
    });
    const menu = make(
      'div',
      'orb-menu',
      ...entries,
      button('Меню', () => ui.openMenu()),
    );
    const foot = make('div', 'orb-foot', this.log, this.actions);
    this.element.append(this.target, this.party, foot, menu, this.pause);
  }

  /**
   * Needs a loaded game, since the log, the party and the actions read it without a check.
   */
  update(): void {
    this.updateTarget();
    this.updateLog();
    this.updateParty();
    this.updateActions();
    const { game } = this.ui;
    // An open side panel hides the pause sign even though the game stays paused.
    this.pause.hidden = !game?.paused || this.ui.side.opened !== null;
    this.element.classList.toggle('is-talking', game?.mode !== 'play');
  }

  updateTarget(): void {
    const { hover, selected, game } = this.ui;
    // What is under the pointer goes before what was selected. A dead creature, or any mode but
    // play, hides the plate.
    const c = hover ?? selected;
    const isShown = Boolean(c && !c.dead && game?.mode === 'play');
    this.target.hidden = !isShown;
    if (!isShown || !c) return;
    this.target.className = `orb-target is-${c.faction}`;
    // The lines are functions, so that only the one for this faction is worked out.
    const line = {
      hostile: () => `Уровень ${c.level} · Защита ${defense(c)} · ${weaponOf(c, 'r')?.n ?? '—'}`,
      party: () => `Уровень ${c.level} · ${CLASSES[c.cls]?.n ?? ''}`,
      neutral: () => '',
    }[c.faction]();
    const health = bar('is-hp');
    fill(health, c.hp / c.maxHp);
    this.target.replaceChildren(make('b', '', c.name), health, make('small', '', line));
  }

  updateLog(): void {
    const { log } = this.ui.game!;
    // The length is part of the key because the same text may be logged twice in a row, and the
    // second time must still raise the count.
    const key = `${log.length} ${log.at(-1)?.text}`;
    if (key === this.logKey) return;
    this.logKey = key;
    const shown: { text: string; col: string; times: number }[] = [];
    for (const one of log.slice(-30)) {
      // A refusal and its hint come in turns when somebody tries a door again.
      const at = shown.findLastIndex(({ text }, index) => index >= shown.length - 2 && text === one.text);
      // A repeat is taken out of its place and put back last with a higher count: A, B, A, B ends
      // as 'A ×2', 'B ×2'. Only the last two lines are searched, so A, B, C, A keeps both A's
      // apart.
      const [same] = at < 0 ? [] : shown.splice(at, 1);
      shown.push({ ...one, times: (same?.times ?? 0) + 1 });
    }
    this.log.replaceChildren(
      ...shown.slice(-6).map(({ text, col, times }) => {
        const line = make('div', '', times > 1 ? `${text} ×${times}` : text);
        line.style.color = col;
        return line;
      }),
    );
  }

  private updateParty(): void {
    const { ui } = this;
    const game = ui.game!;
    const members = game.partyCreatures();
    // Members who level on their own never get the plus; the others get it while their level is
    // below what the experience allows.
    const canRise = (c: Creature) => !c.autoLevel && c.level < levelForXp(game.xp);
    // Holds what the portrait buttons depend on: who is there, the cloak, the plus and the leader.
    // Anything new drawn on them must be added here, or it will not show until something else
    // changes.
    const key = members.map((c) => `${c.pid} ${c.equip.cloak} ${canRise(c)} ${c === game.leader}`).join();
    if (key !== this.partyKey) {
      this.partyKey = key;
      this.party.replaceChildren(
        ...members.map((c) => {
          const member = button(
            '',
            () => {
              if (canRise(c)) ui.side.open('level', c.pid);
              else ui.lead(c.pid!);
            },
            c === game.leader ? 'is-leader' : '',
          );
          member.title = c.name;
          member.append(portrait(c, 48), bar('is-hp'), bar('is-fp'), ...(canRise(c) ? [make('em', '', '+')] : []));
          return member;
        }),
      );
    }
    // Pairs members with buttons by position, which holds because the buttons were made from the
    // same list in the same order. Likewise the first bar is health and the second is power.
    members.forEach((c, at) => {
      const member = this.party.children[at];
      if (!member) return;
      const [health, force] = member.querySelectorAll('.orb-bar');
      fill(health!, c.hp / c.maxHp);
      // Somebody without any power gets an empty bar instead of a division by zero.
      fill(force!, c.maxFp ? c.fp / c.maxFp : 0);
      member.classList.toggle('is-dead', c.dead);
    });
  }

  /** Special attacks, powers and what is in the bag; numbers on the keyboard do the same. */
  entries(): { text: string; about: string; act(): void; isOff: boolean }[] {
    const { ui } = this;
    const game = ui.game!;
    const { leader } = game;
    if (!leader) return [];
    const isFoe = (c: Creature | null): c is Creature => c?.faction === 'hostile' && !c.dead;
    // Whoever was talked to before is not who is meant.
    const chosen = [ui.selected, game.creatureByUid(leader.target ?? -1)].find(isFoe) ?? null;
    // If any foe has a heavy blow drawn and the chosen one has not, the first such foe becomes the
    // target. A chosen foe who is drawing one stays the target.
    const drawn = game.creatures.filter((c) => isFoe(c) && c.heavy?.isDrawn);
    // Whoever draws his arm back has to be stopped first.
    const target = drawn.length > 0 && !drawn.some((c) => c === chosen) ? drawn[0]! : chosen;
    const isRanged = weaponOf(leader, 'r')?.wt === 'ranged';
    // An attack with no weapon type suits any weapon. One for 'ranged' needs a ranged weapon in
    // the right hand, and one for any other type needs a weapon that is not ranged.
    const feats = Object.entries(FEATS).filter(
      ([id, { attack }]) => attack && hasFeat(leader, id) && (!attack.wt || (attack.wt === 'ranged') === isRanged),
    );
    const members = game.partyCreatures();
    const fallen = members.find(({ dead }) => dead);
    const poisoned = members.find((c) => !c.dead && hasEffect(c, 'plague'));
    // Only these two items depend on need. Other ids are missing from the table, give undefined
    // and so pass the test against false below.
    const isWanted: Readonly<Record<string, boolean>> = { antidote: Boolean(poisoned), smelling: Boolean(fallen) };
    // Grenades go to the target or else the nearest foe, the antidote to the first poisoned
    // member, the salts to the first fallen one. Other items get null.
    const aimOf = (id: string) => {
      if (ITEMS[id]!.use?.grenade) return target ?? nearestHostileTo(game, leader);
      return { antidote: poisoned, smelling: fallen }[id] ?? null;
    };
    // The order matters, as the place in this list is the digit shown on the button: special
    // attacks first, then powers, then items.
    return [
      ...feats.map(([id, { n, t }]) => ({
        text: n,
        about: t,
        // In combat the nearest foe stands in when there is no target; outside combat the button
        // is off without one.
        act: () => cmdAttack(game, target ?? nearestHostileTo(game, leader), id),
        isOff: !game.combat && !target,
      })),
      ...leader.powers.map((id) => ({
        text: `${POWERS[id]!.n} ${POWERS[id]!.fp}`,
        about: POWERS[id]!.t,
        act: () => void cmdPower(game, id, leader, target ?? nearestHostileTo(game, leader)),
        isOff: leader.fp < POWERS[id]!.fp,
      })),
      ...['medpac', 'medpac2', 'tonic', 'battle_med', 'stim', 'frag', 'foam', 'stink', 'antidote', 'smelling']
        .filter((id) => countItem(game, id) > 0 && isWanted[id] !== false)
        .map((id) => ({
          text: `${ITEMS[id]!.n} ×${countItem(game, id)}`,
          about: ITEMS[id]!.t ?? '',
          act: () => void cmdItem(game, id, leader, aimOf(id)),
          isOff: false,
        })),
    ];
  }

  private updateActions(): void {
    const entries = this.entries();
    const queue = this.ui.game!.leader?.queue.length ?? 0;
    const key = `${entries.map(({ text, isOff }) => `${text}${isOff}`).join()} ${queue}`;
    if (key === this.actKey) return;
    this.actKey = key;
    this.actions.replaceChildren(
      ...entries.map(({ text, about, act, isOff }, at) => {
        const entry = button('', () => {
          act();
          // The clicked button would otherwise keep the focus, and the next key press would go to
          // it.
          this.ui.root.focus({ preventScroll: true });
        });
        // Only the first nine entries get a digit; later ones can still be clicked.
        entry.append(...(at < 9 ? [make('small', '', `${at + 1}`)] : []), text);
        entry.title = about;
        entry.disabled = isOff;
        return entry;
      }),
      ...(queue ? [make('span', '', `В очереди: ${queue}`)] : []),
    );
  }
}

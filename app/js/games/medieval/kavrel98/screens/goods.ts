/*
 * Builds the panels in which things change hands: searching a body, a building's chest, and the
 * player's own bag beside the state of his limbs. All three work alike: a function builds the
 * content from the current state, `openRenewed` shows it and returns `redraw`, and a click first
 * changes the state and then calls `redraw`. The lists shown are therefore never altered by hand.
 */
import { make } from '#lib/make.ts';
import { belongings, nameOf, stash } from '../flesh/body.ts';
import { caps } from '../flesh/caps.ts';
import { limbs } from '../flesh/wounds.ts';
import * as Acts from '../play/acts.ts';
import * as Econ from '../play/econ.ts';
import { HEAVY, ITEMS, nameOfItem, weigh } from '../tables/items.ts';
import type { Body, State } from '../types.ts';
import type { UI } from '../ui.ts';
import { canTie, tieUp } from '../war/captives.ts';
import { drawDoll } from './hud.ts';
import { button, canvas, openRenewed } from './parts.ts';

/**
 * Keyed by what `limbs` returns for an arm or a leg, so a new state there needs its word here or
 * the panel shows undefined.
 */
const states: Readonly<Record<string, string>> = {
  own: 'своя',
  fresh: 'нет, кровь',
  bandaged: 'нет, в бинтах',
  healed: 'нет',
  shoulder: 'нет по плечо',
  iron: 'железная',
  hook: 'крюк',
  carved: 'резная',
  peg: 'деревяшка',
  willow: 'ивовая',
  hinge: 'шарнирная',
};

/** What is left of somebody, what he holds and carries, and what others think of it. */
function factsOf({ player, standing }: State): string[] {
  const { arms, legs } = limbs(player.kit);
  const weight = weigh(player.bag);
  // A line that does not apply is an empty string, which the filter at the end removes.
  return [
    `Рука левая: ${states[arms.l]}`,
    `Рука правая: ${states[arms.r]}`,
    `Нога левая: ${states[legs.l]}`,
    `Нога правая: ${states[legs.r]}`,
    `В руке: ${Acts.inHand(player)}${player.fight.shield ? ', щит' : ''}`,
    `Ноша: ${Acts.comma(weight)} кг${weight > HEAVY ? ', не побежишь' : ''}`,
    player.team === 'elf'
      ? `Уважение: ${standing.respect}`
      : player.team === 'guard'
        ? `Служба: ${standing.service}`
        : `Верность: ${standing.loyalty}`,
    caps(player.kit).stand ? '' : 'Ноги не несут',
  ].filter(Boolean);
}

/** The bag, and what others have in theirs. */
export class Goods {
  private readonly ui: UI;

  constructor(ui: UI) {
    this.ui = ui;
  }

  search(body: Body): void {
    const { ui } = this;
    const play = ui.play!;
    // Reads the belongings afresh each time, so what has been taken is gone after a redraw.
    const list = () => {
      const found = belongings(body, play.S);
      const rows = found.map(({ key, id, n }) =>
        button(`${nameOfItem(id)}${n > 1 ? ` ×${n}` : ''}`, () => {
          // `redraw` is declared further down, which works because a click can only come after the
          // panel has been opened.
          Acts.takeItem(play, body, key);
          redraw();
        }),
      );
      return found.length ? make('div', 'kvr-list', ...rows) : make('p', '', 'Карманы пусты, подкладка тоже.');
    };
    const panel = {
      title: nameOf(body),
      body: list,
      key: 'act',
      actions: [
        {
          label: 'Взять всё',
          act: () => {
            // Keys that begin with `pros:` are skipped here, so a fitted limb is only taken by
            // clicking on it.
            for (const { key } of belongings(body, play.S))
              if (!key.startsWith('pros:')) Acts.takeItem(play, body, key, true);
            play.toast('Взято всё, что снимается');
          },
        },
        ...(canTie(play.S, body)
          ? [
              {
                label: 'Связать',
                act: () => {
                  tieUp(play, body);
                  play.toast('Узел держит. Он встаёт и идёт за вами', 4);
                },
              },
            ]
          : []),
        { label: 'Закрыть', act: () => {} },
      ],
    };
    const redraw = openRenewed(ui.panels, panel);
  }

  chest(building: string): void {
    const { ui } = this;
    const { S } = ui.play!;
    // The first opening creates the chest in the state itself, so what is put in is still there
    // next time.
    const chest = (Econ.state(S).chests[building] ??= []);
    const { bag } = S.player;
    const move = (from: typeof bag, to: typeof bag, id: string) => () => {
      // The count is read before the drop, since nothing would be left to count afterwards. One
      // click moves the whole amount of that item.
      const n = Econ.amount(from, id);
      Econ.drop(from, id, n);
      stash(to, id, n);
      redraw();
    };
    const column = (name: string, from: typeof bag, to: typeof bag) =>
      make(
        'div',
        '',
        make('h3', '', name),
        make('div', 'kvr-list', ...from.map(({ id, n }) => button(`${nameOfItem(id)} ×${n}`, move(from, to, id)))),
      );
    const panel = {
      title: 'Сундук',
      // Both columns read the same two arrays that `move` changes. They must be changed in place,
      // for a new array would not be seen by the next redraw.
      body: () => make('div', 'kvr-columns', column('Сумка', bag, chest), column('Сундук', chest, bag)),
      actions: [{ label: 'Закрыть', act: () => {} }],
      key: 'act',
    };
    const redraw = openRenewed(ui.panels, panel);
  }

  bag(): void {
    const { ui } = this;
    const play = ui.play!;
    // Kept outside `body`, so the note survives the redraw that follows each use.
    let note = '';
    const body = () => {
      const { player } = play.S;
      const doll = canvas(64, 96);
      drawDoll(doll.getContext('2d')!, player.kit, player.fight.life);
      const rows = player.bag.map(({ id, n }) =>
        Object.assign(
          button(
            `${nameOfItem(id)}${n > 1 ? ` ×${n}` : ''}`,
            () => {
              // An item that has nothing to say leaves the earlier note standing.
              note = Acts.useItem(play, id) || note;
              ui.hearNow();
              redraw();
            },
            `${Acts.comma((ITEMS[id]?.kg ?? 0) * n)} кг`,
          ),
          { title: ITEMS[id]?.about ?? '' },
        ),
      );
      return make(
        'div',
        'kvr-bag',
        make('div', '', doll, ...factsOf(play.S).map((fact) => make('div', '', fact))),
        make(
          'div',
          '',
          make('p', 'kvr-note', note || 'Щелчок: съесть, надеть, взять в руку.'),
          make('div', 'kvr-list', ...rows),
        ),
      );
    };
    const panel = {
      title: 'Сумка и тело',
      body,
      actions: [{ label: 'Закрыть', act: () => {} }],
      key: 'bag',
    };
    const redraw = openRenewed(ui.panels, panel);
  }
}

/*
 * Runs a conversation with a person and the two screens that a conversation can open, a shop and
 * the fitting of a new limb or eye. The act of a reply returns an answer that ends the talk, opens
 * one of those screens, or brings new text and replies. The shop and the fitting keep their
 * message in a local variable and redraw themselves through the function that openRenewed returns.
 * Leaving either of them goes through back, which starts the talk again. The fitting in progress
 * is shared with the rest of the interface through ui.fitting.
 */
import { make } from '#lib/make.ts';
import * as Acts from '../play/acts.ts';
import * as Econ from '../play/econ.ts';
import { type Reply, speak } from '../play/talk.ts';
import { ITEMS, nameOfItem } from '../tables/items.ts';
import { SHOPS } from '../tables/shops.ts';
import { FIT_STORIES } from '../tables/talks.ts';
import type { Person } from '../types.ts';
import type { UI } from '../ui.ts';
import { drawDoll } from './hud.ts';
import { button, canvas, openRenewed } from './parts.ts';
import { drawPortrait } from './portrait.ts';

/** Talks, and the trade and the fitting to which they lead. */
export class Talks {
  private readonly ui: UI;

  constructor(ui: UI) {
    this.ui = ui;
  }

  talk(person: Person): void {
    const { ui } = this;
    const play = ui.play!;
    // Both are reassigned in choose and read in show, so the next panel shows the latest answer.
    let { text, replies } = speak(play, person);
    // Turns the person to the player. Yaw 0 looks towards negative z, so the z difference is taken
    // the other way round: a player straight towards negative z gives 0, one towards positive x
    // gives π/2.
    person.mv.yaw = Math.atan2(play.S.player.mv.pos[0] - person.mv.pos[0], person.mv.pos[2] - play.S.player.mv.pos[2]);
    const choose = (reply: Reply) => {
      const answer = reply.act(play);
      if (answer.isOver) {
        ui.panels.close();
        return;
      }
      if (answer.opens === 'shop') {
        this.shop(answer.what!, person);
        return;
      }
      if (answer.opens === 'fit') {
        this.fit(person, answer.what!);
        return;
      }
      // Asked again only after the reply has acted, so an answer without text or replies falls
      // back on what the person says in the changed state.
      const again = speak(play, person);
      text = answer.text ?? again.text;
      replies = answer.replies ?? again.replies;
      ui.panels.back();
      show();
    };
    const show = () => {
      const picture = canvas(236, 280);
      drawPortrait(picture.getContext('2d')!, person.kit);
      ui.panels.open({
        className: 'kvr-speech',
        escape: () => ui.panels.close(),
        body: ({ signal }) => {
          const next = replies.find(({ isNext }) => isNext);
          const press = ({ code, repeat }: KeyboardEvent) => {
            // A held key repeats, and without the repeat check one long press would run through
            // several replies.
            if (next && !repeat && ui.input.keys.act.includes(code)) choose(next);
          };
          // The signal takes the listener away with its panel. Otherwise listeners of earlier
          // replies would pile up, and one press would choose several times.
          ui.panels.element.addEventListener('keydown', press, { signal });
          return make(
            'div',
            'kvr-talk',
            picture,
            make('div', '', make('h2', '', person.name ?? 'Человек'), make('p', '', text)),
          );
        },
        actions: replies.map((reply) => ({ label: reply.say, stays: true, act: () => choose(reply) })),
      });
    };
    show();
  }

  shop(shop: string, person: Person): void {
    const { ui } = this;
    const play = ui.play!;
    const { name, greets } = SHOPS[shop]!;
    // Kept outside body, so the result of a trade outlives the redraw that shows it.
    let note = greets;
    const body = () => {
      const { S } = play;
      // Computed at each drawing, so the lists and prices follow the bag after every trade.
      const { sells, buys } = Econ.offers(S, S.player.bag, shop);
      // Returns a handler and does not trade yet. It names redraw, which is assigned further down,
      // so it may run only after the panel has opened.
      const deal = (how: 'buy' | 'sell', id: string) => () => {
        note = Acts.trade(play, how, shop, id);
        ui.hearNow();
        redraw();
      };
      const about = (id: string) => ITEMS[id]?.about ?? '';
      const row = (id: string, text: string, price: string, act: () => void) =>
        Object.assign(button(text, act, price), { title: about(id) });
      return make(
        'div',
        '',
        make('p', 'kvr-note', note),
        make(
          'div',
          'kvr-columns',
          make(
            'div',
            '',
            make('h3', '', 'Купить'),
            make(
              'div',
              'kvr-list',
              ...sells.map(({ id, price, lot }) =>
                row(id, `${nameOfItem(id)}${lot > 1 ? ` ×${lot}` : ''}`, `${price} сер.`, deal('buy', id)),
              ),
            ),
          ),
          make(
            'div',
            '',
            make('h3', '', `Продать · у вас ${Econ.amount(S.player.bag, 'silver')} сер.`),
            make(
              'div',
              'kvr-list',
              ...buys.map(({ id, n, price, lot }) =>
                row(id, `${nameOfItem(id)} (${n})`, `${price} за ${lot}`, deal('sell', id)),
              ),
            ),
          ),
        ),
      );
    };
    const panel = {
      title: name,
      body,
      escape: () => this.back(person),
      actions: [{ label: 'Назад', stays: true, act: () => this.back(person) }],
    };
    const redraw = openRenewed(ui.panels, panel);
  }

  private back(person: Person): void {
    // The shop has no fitting to clear, but both screens leave by this one way.
    this.ui.fitting = null;
    this.ui.panels.close();
    this.talk(person);
  }

  /** Which stump, which thing, and the story that comes with it. */
  fit(keeper: Person, shop: string, words = '«Сядь. Покажи, где кончаешься.»'): void {
    const { ui } = this;
    const play = ui.play!;
    // Stays on ui until back clears it; body reads it from there at each drawing.
    ui.fitting = Acts.sitToFit(play, keeper, shop);
    const { player } = play.S;
    // Read after sitToFit, so a turn given to the player by sitting down is included.
    ui.yaw = player.mv.yaw;
    // The Record type makes the compiler ask for a name here when a place is added to FitPlace.
    const names: Readonly<Record<Econ.FitPlace, string>> = {
      lFore: 'Левая рука',
      rFore: 'Правая рука',
      lShin: 'Левая нога',
      rShin: 'Правая нога',
      'eye.l': 'Левый глаз',
      'eye.r': 'Правый глаз',
    };
    let note = words;
    // The first stump is chosen at the start. With no stump the place is null, and the list of
    // options stays empty.
    ui.fitting.place = Econ.stumps(player)[0] ?? null;
    const body = () => {
      const fitting = ui.fitting!;
      const doll = canvas(64, 96);
      drawDoll(doll.getContext('2d')!, player.kit, player.fight.life);
      const places = Econ.stumps(player).map((place) =>
        button(`${place === fitting.place ? '● ' : ''}${names[place]}`, () => {
          fitting.place = place;
          redraw();
        }),
      );
      const options = fitting.place ? Econ.fitOptions(play.S, player, fitting.place, shop) : [];
      const rows = options.map(({ id, name, gives, lacks, how, price, can, why }) => {
        const line = button(
          name,
          () => {
            const done = Acts.fitPros(play, fitting, id, how);
            // Only this shop adds a story, on a second line below the result.
            note = shop === 'sharnir' ? `${done}\n${FIT_STORIES[id] ?? ''}` : done;
            ui.hearNow();
            redraw();
          },
          why || (price ? `${price} сер.` : 'даром'),
        );
        // An option that cannot be had stays in sight but disabled. Its reason, if any, takes the
        // place of the price, and a price of 0 reads as free.
        line.disabled = !can;
        return make('div', '', line, make('small', 'kvr-note', `${gives}. ${lacks}.`));
      });
      return make(
        'div',
        '',
        make('p', 'kvr-note', note),
        make('div', 'kvr-bag', make('div', '', doll, ...places), make('div', 'kvr-list', ...rows)),
      );
    };
    const panel = {
      title: SHOPS[shop]!.name,
      className: 'kvr-fitting',
      body,
      escape: () => this.back(keeper),
      actions: [{ label: 'Встать', stays: true, act: () => this.back(keeper) }],
    };
    const redraw = openRenewed(ui.panels, panel);
  }
}

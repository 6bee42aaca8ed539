/*
 * Keeps one of each group of pages and sends an offer from the game to the page that suits it. The
 * map and the list of deeds are made here, from the state of the running game, and shown through
 * ui.panels; both need ui.play to be set. Menus gets a reference back to this class, as its pause
 * page opens those two.
 */
import { make } from '#lib/make.ts';
import type * as Acts from '../play/acts.ts';
import { placeName } from '../play/acts.ts';
import { goalLine, goalSpot, openErrands } from '../play/goals.ts';
import type { RoadAction } from '../play/later.ts';
import { reportsOf } from '../play/war.ts';
import { SPOTS } from '../tables/spots.ts';
import type { Body, Person } from '../types.ts';
import type { UI } from '../ui.ts';
import { doneCount, openDeeds } from '../war/deeds.ts';
import { Defeat } from './defeat.ts';
import { Goods } from './goods.ts';
import { drawMap } from './map.ts';
import { Menus } from './menus.ts';
import { canvas } from './parts.ts';
import { Talks } from './talks.ts';
import { openRoad } from './war.ts';

/** Pages over the picture: menus, bags, shops, talks and the map. */
export class Screens {
  readonly defeat: Defeat;
  readonly menus: Menus;
  readonly talks: Talks;
  readonly goods: Goods;
  private readonly ui: UI;

  constructor(ui: UI) {
    this.ui = ui;
    this.defeat = new Defeat(ui);
    // Menus receives this object before talks and goods exist. That works because its constructor
    // just stores it; reading them there would find undefined.
    this.menus = new Menus(ui, this);
    this.talks = new Talks(ui);
    this.goods = new Goods(ui);
  }

  open(offer: Acts.Offer): void {
    // The kind tells what `what` holds, and the casts rest on that alone: nothing is checked at
    // run time. A kind not listed here opens nothing.
    const { ui } = this;
    if (offer.kind === 'talk' || offer.kind === 'captive') this.talks.talk(offer.what as Person);
    else if (offer.kind === 'search') this.goods.search(offer.what as Body);
    else if (offer.kind === 'chest') this.goods.chest(offer.what as string);
    else if (offer.kind === 'road') openRoad(ui, offer.what as RoadAction);
  }

  // ── What one owes and knows ──

  map(): void {
    const { ui } = this;
    const { S, W } = ui.play!;
    // drawMap sets the same size again itself, so its own constant decides how large the picture
    // is.
    const picture = canvas(768, 768);
    drawMap(picture, S, W.terrain, goalSpot(ui.play!));
    ui.sound.play('page');
    ui.panels.open({
      title: `${placeName(S, W.terrain, S.player.mv.pos)}`,
      className: 'kvr-map',
      // Hands over the picture already painted, so the map shows where things stood when it was
      // opened.
      body: () => picture,
      actions: [{ label: 'Закрыть', act: () => {} }],
      key: 'map',
    });
  }

  deeds(): void {
    const { ui } = this;
    const { S } = ui.play!;
    const open = openErrands(S);
    // Adds the war's deeds to the errands of the tale that are done, so the two kinds make one
    // number.
    const done = doneCount(S) + Object.values(S.tale.errands).filter(({ state }) => state === 'done').length;
    const seen = SPOTS.filter(({ id }) => S.visited.includes(id)).length;
    // The counts and the open errands are fixed when the page is asked for, while dispatches() and
    // the duels are read as the body is built.
    const body = () =>
      make(
        'div',
        'kvr-list',
        ...this.dispatches(),
        ...(open.length
          ? open.map(({ text }) => make('p', '', text))
          : [make('p', '', 'Городу вы ничего не обещали. Спина лёгкая.')]),
        make('p', 'kvr-note', `Сделано дел: ${done}. Видано мест: ${seen} из ${SPOTS.length}.`),
        ...ui.lessons.duels.slice(-4).map(({ line }) => make('p', 'kvr-note', line)),
      );
    ui.sound.play('page');
    ui.panels.open({
      title: 'Дела',
      body,
      actions: [{ label: 'Закрыть', act: () => {} }],
      key: 'deeds',
    });
  }

  /** What the day asks, and what was heard of the war. */
  private dispatches(): Node[] {
    const { S } = this.ui.play!;
    // News for everybody, or for the player's own side; what the other side hears is left out.
    const own = reportsOf(S).filter(({ side }) => side === 'all' || side === S.player.team);
    const now = goalLine(this.ui.play!);
    // The goal comes first, and a deed whose text already begins that line isn't repeated, though
    // what it asks is still listed. Of the news the last eight are shown in reverse: out of ten,
    // the tenth stands first and the third last.
    return [
      ...(now ? [make('p', '', now)] : []),
      ...openDeeds(S)
        .filter(({ text }) => !now?.startsWith(text))
        .map(({ text }) => make('p', '', text)),
      ...openDeeds(S).map(({ ask }) => make('p', 'kvr-note', ask)),
      ...(own.length ? [make('h3', '', 'Слышно')] : []),
      ...own
        .slice(-8)
        .toReversed()
        .map(({ day, text }) => make('p', 'kvr-note', `день ${day}. ${text}`)),
    ];
  }

  /**
   * Shows how a fight ended; the line beneath the title comes from the caller.
   */
  outcome(win: boolean, line: string): void {
    const { ui } = this;
    ui.panels.open({
      title: win ? 'Устояли' : 'Легли',
      body: line,
      actions: [{ label: 'Дальше', act: () => {} }],
    });
  }
}

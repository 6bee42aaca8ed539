/*
 * Lets a household without a home choose a lot on the town map and moves it in. Beginning the
 * search pins the free lots, a click on a pin brings the camera down and asks, and agreeing goes
 * through the bookmark to the actual move. The family is remembered from the start of the search
 * until a move succeeds, so a refusal leaves the player free to try another lot.
 */
import { make } from '#lib/make.ts';
import { fmtMoney } from '../rules/core.ts';
import type { Household } from '../rules/game.ts';
import { moveInto } from '../rules/people.ts';
import type { UI } from '../ui.ts';
import { startLive } from './living.ts';
import { middle, priceOf } from './map.ts';
import { showMenu } from './menus.ts';

/** A family looks for a house. */
export class MoveIn {
  private readonly ui: UI;
  private family: Household | undefined;

  constructor(ui: UI) {
    this.ui = ui;
  }

  begin(hh: Household): void {
    const { ui } = this;
    const { game, renderer } = ui;
    ui.enter('movein');
    this.family = hh;
    ui.sight.lookInto(null);
    renderer.cam.setZoom(3, true);
    // The same point around which the main menu's camera swings.
    [renderer.cam.tx, renderer.cam.ty] = [106, 72];
    ui.audio.modeMusic('map');
    const back = make('button', 'dhm3-button', 'В меню');
    back.onclick = () => showMenu(ui);
    ui.mid.replaceChildren(
      make(
        'div',
        'dhm3-banner dhm3-panel',
        make('b', '', `Семья ${hh.name} ищет дом`),
        make('span', '', `Есть ${fmtMoney(hh.funds)}. На пустом участке дом придётся строить.`),
        back,
      ),
    );
    // Only lots for sale or empty, and without an owner, get a pin. Grey marks a price above the
    // family's funds but does not block the click; moveInto has the last word in settle.
    ui.pins.show(
      game.lots
        .filter(({ zone, hh: owner }) => (zone === 'sale' || zone === 'empty') && owner === null)
        .map((lot) => {
          const price = priceOf(lot);
          const isDear = price > hh.funds;
          return {
            at: middle(lot),
            icon: lot.zone === 'sale' ? 'm_house' : 'm_tree',
            color: isDear ? '#8a8a8a' : '#3aa83a',
            label: fmtMoney(price),
            tip: `${lot.name}\n${lot.address}`,
            click: () => this.ask(lot.id),
          };
        }),
    );
    ui.frame.focus();
  }

  private ask(lotId: number): void {
    const { ui } = this;
    // Lots are looked up by position, so a lot's id must be its index in game.lots.
    const lot = ui.game.lots[lotId]!;
    const { cam } = ui.renderer;
    ({ x: cam.tx, y: cam.ty } = middle(lot));
    cam.setZoom(1);
    ui.sight.lookInto(lotId);
    // Set by the button for looking around, so that closing the dialog leaves the camera down at
    // the house.
    let isStaying = false;
    ui.dialogs.open({
      title: lot.name,
      body: `${lot.address}. ${lot.zone === 'sale' ? 'Дом с мебелью. Кое-что ещё тёплое.' : 'Трава, тишина и соседский забор.'} Просят ${fmtMoney(priceOf(lot))}.`,
      buttons: [
        { label: 'Въезжаем', fn: () => ui.records.bookmark.begin(() => this.settle(lotId)) },
        ...(lot.zone === 'sale'
          ? [
              {
                label: 'Осмотреться',
                fn: () => {
                  isStaying = true;
                  ui.tips.say('Заглядывайте, хозяева съехали. Колесо на себя: обратно в город.');
                },
              },
            ]
          : []),
        { label: 'Посмотрим другие' },
      ],
      // Closing without a move zooms back out to the town. The check of the mode leaves the camera
      // alone once the search is over, as after moving in.
      onClose: () => ui.mode === 'movein' && !isStaying && ui.sight.zoom(3),
    });
  }

  private settle(lotId: number): void {
    const { ui, family } = this;
    const { game } = ui;
    // A move that has succeeded clears the family, so a repeated call ends here.
    if (!family) return;
    const answer = moveInto(game, family, lotId);
    // Anything but true is the reason for the refusal, shown to the player. Mode and family stay
    // as they were, and the search goes on.
    if (answer !== true) {
      ui.audio.ui('deny');
      ui.tips.say(answer);
      return;
    }
    // Undoes the hiding done when the household was made, now that it has a lot.
    for (const sim of game.members(family)) sim.hide(false);
    this.family = undefined;
    ui.records.slot = undefined;
    startLive(ui);
    game.notify(
      `Семья ${family.name} переехала: ${game.lots[lotId]!.name}. Осталось ${fmtMoney(family.funds)}. Режимы покупки и строительства помогут обустроить дом.`,
      { icon: 'm_house', force: true },
    );
  }
}

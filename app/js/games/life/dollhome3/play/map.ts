/*
 * Runs the town map and the switching between life, catalogue, tools and map. pursue is the one
 * switch: it closes what the last pursuit left open, then opens the next. For the map it shows a
 * pin for the lots through townPins, and a click on a pin opens a pie menu from visit, which can
 * look at the lot, send the selected sim there or offer a move. Pins keeps the marks, and place
 * has to run again whenever the camera moves.
 */
import { make } from '#lib/make.ts';
import { fmtMoney } from '../rules/core.ts';
import { moveInto } from '../rules/people.ts';
import type { Sim } from '../rules/sim.ts';
import { lotValue } from '../rules/town.ts';
import type { Lot } from '../rules/world.ts';
import { PLACES, SEASIDE } from '../tables/town.ts';
import type { Pursuit, UI } from '../ui.ts';
import { iconSVG } from '../view/icons.ts';
import { face } from './face.ts';

interface PinWish {
  sim?: Sim;
  icon?: string;
  color?: string;
  label?: string;
  tip?: string;
  click?: () => void;
  at: { x: number; y: number };
  /**
   * Filled in by Pins.make, so place can count on it for any wish that went through show.
   */
  el?: HTMLElement;
}

/** Marks over the map. */
export class Pins {
  private readonly ui: UI;
  private wishes: PinWish[] = [];
  private readonly layer = make('div', 'dhm3-pins');

  constructor(ui: UI) {
    this.ui = ui;
  }

  /** A mark over the map; what it says is text. */
  private make(o: PinWish): HTMLElement {
    const { ui } = this;
    const el = make('button', 'dhm3-pin');
    el.tabIndex = -1;
    const head = make('span', 'dhm3-pin-head');
    head.style.background = o.color ?? '#3a7ac0';
    // A sim's face wins over an icon; with neither, the pin gets a house.
    if (o.sim) head.append(face(ui, o.sim, 64));
    else head.innerHTML = iconSVG(o.icon ?? 'm_house', 16, '#fff');
    el.append(head);
    if (o.label) el.append(make('small', '', o.label));
    if (o.tip) ui.tips.on(el, o.tip);
    // Keeps a press on the pin from also reaching handlers on the elements around it.
    el.addEventListener('pointerdown', (event) => event.stopPropagation());
    el.onclick = (event) => {
      event.stopPropagation();
      ui.audio.ui('click');
      o.click?.();
    };
    o.el = el;
    return el;
  }

  /**
   * Takes the layer out of the page but keeps the element, which show fills and puts back.
   */
  clear(): void {
    this.layer.remove();
    this.wishes = [];
  }

  show(wishes: PinWish[]): void {
    this.wishes = wishes;
    this.layer.replaceChildren(...wishes.map((wish) => this.make(wish)));
    this.ui.mid.prepend(this.layer);
  }

  /** Pins follow the camera. */
  place(): void {
    const { ui } = this;
    if (!this.wishes.length) return;
    // Turns camera pixels into page pixels: a frame 1200 wide over a camera 600 wide gives 2, so x
    // 150 lands at 300. The second translate then sets the pin's bottom middle on that point.
    const k = ui.frame.width / ui.renderer.cam.w;
    for (const { at, el } of this.wishes) {
      const p = ui.renderer.cam.toScreen(at.x, at.y, 4);
      el!.style.transform = `translate(${Math.round(p.x * k)}px, ${Math.round(p.y * k)}px) translate(-50%, -100%)`;
    }
  }
}

/**
 * Gives empty text for a lot in neither table, and a pin with an empty tip gets no tip at all.
 */
const aboutPlace = (lot: Lot): string =>
  [...Object.values(PLACES), ...SEASIDE].find(({ key }) => key === lot.key)?.about ?? '';
/**
 * The centre in town coordinates, which may fall between whole tiles: x 10 with w 7 gives 13.5.
 */
export const middle = ({ x, y, w, h }: Lot) => ({ x: x + w / 2, y: y + h / 2 });

function visit(ui: UI, lot: Lot): void {
  const sim = ui.game.selected;
  // Without a selected sim there is nobody to send, so no menu opens.
  if (!sim) return;
  const goTo = () => {
    const { cam } = ui.renderer;
    // The order matters: going back to 'live' makes the view follow again, so it is let go only
    // afterwards, and then the camera gets its new target.
    pursue(ui, 'live');
    ui.sight.letGo();
    const at = middle(lot);
    [cam.tx, cam.ty] = [at.x, at.y];
  };
  const p = ui.renderer.cam.toScreen(lot.x + lot.w / 2, lot.y + lot.h / 2, 4);
  const k = ui.frame.width / ui.renderer.cam.w;
  const isOwn = ui.game.hh(sim)?.lot === lot.id;
  const name = lot.hh !== null ? `Семья ${ui.game.households.get(lot.hh)?.name}` : lot.name;
  ui.pie.open(
    sim,
    name,
    [
      { label: 'Посмотреть', icon: 'm_ear', special: goTo },
      isOwn
        ? { label: 'Домой', icon: 'm_house', key: 'go_home', target: sim }
        : {
            label: lot.zone === 'home' ? 'В гости' : 'Сходить',
            icon: 'm_foot',
            key: 'visit_lot',
            target: lot,
            disabled: lot.zone === 'empty' || lot.zone === 'sale' ? 'Там никого' : null,
          },
      ...(lot.zone === 'empty' || lot.zone === 'sale'
        ? [{ label: `Переехать сюда, ${fmtMoney(priceOf(lot))}`, icon: 'm_key', special: () => askMove(ui, lot) }]
        : []),
    ],
    p.x * k,
    p.y * k,
  );
}

/**
 * A price of 0 counts as none and gives way to the lot's value, then to 0.
 */
export const priceOf = (lot: Lot): number => lot.price || lot.value || 0;

/** The old house is sold with all that stands in it. */
function askMove(ui: UI, lot: Lot): void {
  const hh = ui.game.active;
  const old = hh && ui.game.lots[hh.lot];
  if (!hh || !old) return;
  // The old house brings nine tenths of its value: 50000 gives 45000.
  const worth = Math.round(lotValue(ui.game.world, old) * 0.9);
  ui.dialogs.open({
    title: lot.name,
    body: `Дом на улице ${old.address} возьмут за ${fmtMoney(worth)} вместе с мебелью. Здесь просят ${fmtMoney(priceOf(lot))}. Соседи будут новые, но они уже всё знают.`,
    buttons: [
      {
        label: 'Переезжаем',
        fn: () => {
          // The sale money is added first, so that moveInto finds it among the household's funds.
          // Anything but true is a refusal, whose text is shown after the money is taken back.
          hh.funds += worth;
          const answer = moveInto(ui.game, hh, lot.id);
          if (answer !== true) {
            hh.funds -= worth;
            ui.tips.say(answer);
            return;
          }
          pursue(ui, 'live');
          ui.sight.follow();
        },
      },
      { label: 'Остаёмся' },
    ],
  });
}

/**
 * Gives each lot one pin or none: a household shows its first member's face, places show their
 * icon, and what remains shows a key and a price. A household without members gets no pin.
 */
function townPins(ui: UI): PinWish[] {
  const { game } = ui;
  return game.lots.flatMap((lot): PinWish[] => {
    const at = middle(lot);
    const click = () => visit(ui, lot);
    const hh = lot.hh === null ? undefined : game.households.get(lot.hh);
    if (hh) {
      const [head] = game.members(hh);
      return head
        ? [
            {
              at,
              sim: head,
              color: hh.id === game.activeHH ? '#3aa83a' : '#3a7ac0',
              label: hh.name,
              tip: `Семья ${hh.name}, ${lot.address}\n${game
                .members(hh)
                .map(({ first }) => first)
                .join(', ')}`,
              click,
            },
          ]
        : [];
    }
    if (lot.zone === 'rabbit' || lot.zone === 'venue')
      return [
        {
          at,
          icon: placeIcons[lot.key] ?? 'm_tree',
          color: lot.zone === 'venue' ? '#3a9a6a' : '#a8762a',
          label: lot.name,
          tip: aboutPlace(lot),
          click,
        },
      ];
    return [{ at, icon: 'm_key', color: '#8a8a8a', tip: `${lot.name}\n${fmtMoney(priceOf(lot))}`, click }];
  });
}

/**
 * Icons by lot key; a place that isn't listed gets a tree.
 */
const placeIcons: Readonly<Record<string, string>> = {
  police: 'm_badge',
  office: 'm_briefcase',
  diner: 'm_food',
  shop: 'm_cake',
  hall: 'm_flag',
  theatre: 'm_mask',
  school: 'm_book',
  hospital: 'm_med',
  paper: 'sk_writing',
  stadium: 'sk_athletic',
  library: 'm_book',
  club: 'm_music',
  pool: 'm_wave',
  graveyard: 'm_grave',
  beach: 'm_wave',
  pier: 'sk_fishing',
  lighthouse: 'm_lamp',
};

/** From life to the catalogue, the tools or the map, and back. */
export function pursue(ui: UI, sub: Pursuit): void {
  // Works only in live mode, and asking for the current pursuit does nothing.
  if (ui.mode !== 'live' || ui.pursuit === sub) return;
  const { game, renderer } = ui;
  const home = game.active && game.lots[game.active.lot];
  // Refused before anything is closed, so the current pursuit goes on untouched. This check is
  // also what lets building.enter below take home as present.
  if ((sub === 'buy' || sub === 'build') && !home) {
    ui.tips.say('Сначала нужен дом.');
    return;
  }
  ui.pie.close();
  // Building work is left before turnTo changes the pursuit, also when going from the catalogue
  // straight to the tools.
  if (ui.building.work) ui.building.leave();
  // Leaving the map removes its pins and brings the zoom back from 3 to 1.
  if (ui.pursuit === 'map') {
    ui.pins.clear();
    renderer.cam.setZoom(1);
  }
  ui.turnTo(sub);
  if (sub === 'map') {
    ui.sight.letGo();
    renderer.cam.setZoom(3);
    ui.pins.show(townPins(ui));
  } else if (sub === 'buy' || sub === 'build') ui.building.enter(sub, home!);
  else ui.sight.follow();
  ui.audio.modeMusic(sub);
  ui.audio.ui('click');
  ui.hud.refresh(true);
}

/*
 * Builds the menu for whatever has been pointed at and carries out the option picked from it.
 * `menu` picks a builder by the type of the target, and the builders mix their own options with
 * those of the neighbouring rule modules. An option is mostly plain data: `section` opens a
 * further menu, `closed` holds the reason it cannot be had or null, and `ad`, `go` or `use` say
 * what is to be done. `take` then runs an option's own `act` at once or turns the data into an act
 * for the queue. Options are worked out when the menu is built, so their reasons and indexes
 * belong to that moment.
 */
import { ADS, adsOf } from '../tables/ads.ts';
import { PAINT_STYLES, RECIPES } from '../tables/hobbies.ts';
import { KINDS } from '../tables/objects.ts';
import { SECTIONS, SOCIALS } from '../tables/socials.ts';
import { add, whyNot } from './acts.ts';
import * as Art from './art.ts';
import { money, timeText } from './core.ts';
import type { Option } from './econ.ts';
import * as Econ from './econ.ts';
import * as Fish from './fish.ts';
import * as Food from './food.ts';
import * as Garden from './garden.ts';
import * as Jobs from './jobs.ts';
import { traitLine } from './moods.ts';
import * as Opps from './opps.ts';
import { adAct, adAllowed, goAct } from './queue.ts';
import { find, kinship, SPOUSE, STATUS_NAMES, statusOf } from './rel.ts';
import * as Services from './services.ts';
import { FAMILY_LIMIT, join, leave, whyNot as whyNotSay } from './social.ts';
import { type Act, type Item, isAtLeast, isOpen, type Lot, post, type Sim, type World } from './types.ts';
import * as Upkeep from './upkeep.ts';

/**
 * The bag target holds a place in the chosen one's bag and not the thing itself, so it fits only
 * until something before it is taken out.
 */
export type Target =
  | { type: 'item'; lot: Lot; item: Item }
  | { type: 'sim'; sim: Sim }
  | { type: 'lot'; lot: Lot }
  | { type: 'ground'; x: number; z: number; floor: number; lot: Lot | null }
  | { type: 'bag'; index: number };

/** What somebody is to the chosen one, in a line; he himself is whom one can let telephone. */
function relLine(world: World, sim: Sim, other: Sim): string {
  if (sim === other) return 'Телефон';
  const rel = find(world, sim, other);
  // Without a record of the two, they count as strangers, and a stranger gets no number.
  const status = rel ? statusOf(rel) : 'stranger';
  // The sign is written by hand, as a real minus, so the number itself goes in without one: −12.4
  // is shown as "−12" and 30.2 as "+30".
  const value = rel && status !== 'stranger' ? `${rel.v < 0 ? '−' : '+'}${Math.abs(Math.round(rel.v))}` : '';
  // Kinship goes before the status, and empty parts drop out so that no dot is left hanging
  // between them.
  return [kinship(sim, other) || STATUS_NAMES[status], value, traitLine(sim, other)].filter(Boolean).join(' · ');
}

export const titleOf = (world: World, sim: Sim, target: Target): { title: string; sub: string } => {
  if (target.type === 'item') {
    // A garden bed tells its state and the chosen one's own mailbox its mail; any other thing, a
    // stranger's mailbox too, shows the fixed text of its kind.
    const kind = KINDS[target.item.kind]!;
    return {
      title: kind.name,
      sub:
        kind.base === 'garden'
          ? Garden.status(world, target.lot, target.item)
          : kind.base === 'mailbox' && target.lot === sim.home
            ? Services.mailText(world)
            : kind.ad,
    };
  }
  if (target.type === 'sim') {
    const other = target.sim;
    return { title: `${other.name} ${other.surname}`, sub: relLine(world, sim, other) };
  }
  if (target.type === 'lot') return { title: target.lot.name, sub: target.lot.about };
  // The place in the bag must be filled here; only `bagMenu` copes with an empty one.
  if (target.type === 'bag')
    return { title: Econ.name(sim.bag![target.index]!), sub: Econ.line(world, sim, sim.bag![target.index]!) };
  // Ground outside a lot, or on a lot with no name, goes by the name of the town.
  return { title: target.lot?.name || 'Затон', sub: '' };
};

/** Everything that can be chosen, shown with the reason where it cannot. */
export function menu(world: World, sim: Sim, target: Target): Option[] {
  if (target.type === 'item') return itemMenu(world, sim, target.lot, target.item);
  if (target.type === 'sim') return target.sim === sim ? selfMenu(world, sim) : simMenu(world, sim, target.sim);
  if (target.type === 'lot') return lotMenu(world, sim, target.lot);
  if (target.type === 'bag') return bagMenu(world, sim, target.index);
  const { x, z, floor, lot } = target;
  // Where the water has anything to offer, its options stand alone: neither walking nor mopping is
  // listed beside them. Water is looked for on the ground floor only.
  const water = floor === 0 ? Fish.groundMenu(world, sim, x, z) : [];
  if (water.length > 0) return water;
  // −1 stands for no puddle. The first puddle has index 0, so the test below has to be `>= 0` and
  // not mere truth.
  const puddle = lot ? Upkeep.puddleNear(lot, x, z, floor) : -1;
  const goal = { x, z, floor, lot, enter: null };
  return [
    ...(puddle >= 0 && lot ? [Upkeep.mopOption(sim, lot, puddle)] : []),
    ...(floor === 0 ? Garden.groundMenu(world, sim, x, z) : []),
    { label: 'Идти сюда', icon: 'walk', go: goal },
    { label: 'Бежать сюда', icon: 'ball', go: { ...goal, run: true } },
  ];
}

function itemMenu(world: World, sim: Sim, lot: Lot, item: Item): Option[] {
  const kind = KINDS[item.kind]!;
  // Any list from here replaces the whole menu, so a thing that is broken offers none of its usual
  // actions. Only a missing list lets the rest go on.
  const broken = Upkeep.brokenMenu(world, sim, lot, item);
  if (broken) return broken;
  const isOwn = lot === sim.home;
  // On somebody else's lot that is not open, a thing is shown closed and followed by what can be
  // done with the lot. Mailboxes are let through and get their own menu.
  if (!isOwn && !isOpen(lot) && kind.base !== 'mailbox')
    return [{ label: kind.name, closed: 'Это чужое' }, ...lotMenu(world, sim, lot)];
  const special: Option[] = [];
  // Ids of the usual actions that a special option stands in for. An action with its own submenu
  // has to be put here, or it would be listed twice: a stove gets the recipe list in place of the
  // bare `cook_meal`.
  const hidden = new Set<string>();
  if (kind.base === 'computer') {
    special.push(...Jobs.computerMenu(world, sim, lot, item), ...Art.computerMenu(world, sim, lot, item));
    for (const id of ['job_find', 'job_home', 'write_novel']) hidden.add(id);
  }
  if (kind.base === 'stove') {
    special.push(recipes(world, sim, lot, item));
    hidden.add('cook_meal');
  }
  if (kind.base === 'easel') {
    special.push(paintings(sim, lot, item));
    hidden.add('paint');
  }
  if (kind.base === 'mailbox') {
    special.push(...Services.mailboxMenu(world, sim, lot, item));
    for (const id of ['pay_bills', 'paper_read']) hidden.add(id);
  }
  if (kind.base === 'pond') special.push(...Fish.pondMenu(world, sim, lot, item));
  if (kind.base === 'phone') special.push(...replacements(world, sim, lot, item));
  if (kind.base === 'garden') special.push(...Garden.bedMenu(world, sim, lot, item));
  const usual = adsOf(kind.base)
    .filter((ad) => !ad.hidden && !hidden.has(ad.id) && adAllowed(ad, sim))
    .flatMap((ad): Option[] => {
      // The reason is compared word for word, so this text has to stay the same as the one
      // `whyNot` gives. With any other wording the action would be listed as closed and no longer
      // left out.
      const closed = whyNot(world, sim, lot, item, ad, true);
      // What is not there is not offered; what is taken is shown, with the reason.
      return closed === 'Не сейчас'
        ? []
        : [{ label: ad.name, icon: ad.icon, ad: ad.id, lot, item: item.index, closed }];
    });
  return [...special, ...usual, ...Art.upgradeMenu(world, sim, lot, item)];
}

function recipes(world: World, sim: Sim, lot: Lot, item: Item): Option {
  // Each recipe is kept with its reason, since the reason decides below whether it is listed at
  // all.
  const known = RECIPES.map((recipe) => ({ recipe, closed: Food.why(world, sim, recipe) }));
  // Of the recipes that need more cooking skill only the first two, in table order, are shown as
  // something to aim for. With six within reach and five too hard, the list has eight entries.
  // Those closed for another reason all stay. The reason is known by how its text begins.
  const next = known.filter(({ closed }) => closed?.startsWith('Нужна готовка')).slice(0, 2);
  // The entry as a whole is closed by age or by the stove, while each recipe in it carries its own
  // reason.
  return {
    label: 'Готовить…',
    icon: 'pot',
    closed: isAtLeast(sim, 'teen')
      ? whyNot(world, sim, lot, item, ADS.cook_meal!, true)
      : 'Готовят с подросткового возраста',
    section: [...known.filter(({ closed }) => !closed?.startsWith('Нужна готовка')), ...next].map(
      ({ recipe, closed }) => ({
        label: recipe.name,
        icon: recipe.kind === 'drink' ? 'cup' : 'pot',
        ad: 'cook_meal',
        lot,
        item: item.index,
        pick: recipe.id,
        closed,
        tip: { title: recipe.name, text: recipe.text, line: `§${recipe.price} за порцию` },
      }),
    ),
  };
}

function paintings(sim: Sim, lot: Lot, item: Item): Option {
  // Canvases are kept by the index of their easel. One already begun leaves no choice of size or
  // style, so its option carries no `pick`.
  const canvas = lot.canvases?.get(item.index);
  const base = { icon: 'brush', ad: 'paint', lot, item: item.index };
  // Rounded down, so that 100 % is not shown early: 199 of 200 gives 99.
  if (canvas) return { ...base, label: `Рисовать дальше: ${Math.floor((100 * canvas.done) / canvas.need)} %` };
  // Size is chosen first and style second, and both travel in one `pick` as style, colon, size.
  // Whatever reads the pick depends on that order.
  return {
    label: 'Рисовать…',
    icon: 'brush',
    section: Art.SIZES.map(({ id: size, name: canvas, mins }) => ({
      label: `${canvas}…`,
      icon: 'brush',
      tip: { title: canvas, text: `Около ${timeText(mins)} работы.` },
      section: PAINT_STYLES.map(({ id, name }) => ({
        ...base,
        label: name,
        pick: `${id}:${size}`,
        closed: Art.paintWhy(sim, id),
      })),
    })),
  };
}

/** What a thief or a collector has carried off can be bought again. */
function replacements(world: World, sim: Sim, lot: Lot, phone: Item): Option[] {
  // Lost things are offered only by a phone in the chosen one's own home, and to nobody younger
  // than a teen.
  const lost = lot === sim.home ? Services.lostItems(world) : [];
  if (lost.length === 0 || !isAtLeast(sim, 'teen')) return [];
  return [
    {
      label: 'Купить взамен…',
      icon: 'basket',
      section: lost.map(({ kind, index }) => {
        // `pick` is the index that `lostItems` gave, as text. The funds are compared with the full
        // price when the menu is built; having exactly the price is enough.
        const { name, price } = KINDS[kind]!;
        return {
          label: `${name} (§${money(price)})`,
          icon: 'basket',
          ad: 'phone_order',
          lot,
          item: phone.index,
          pick: String(index),
          closed: world.funds < price ? 'Не хватает денег' : null,
        };
      }),
    },
  ];
}

/** Whoever is married and lives elsewhere can still be asked over for good. */
const moveIn = (world: World, sim: Sim, other: Sim): Option[] =>
  other.free && (find(world, sim, other)?.f ?? 0) & SPOUSE
    ? [
        {
          label: 'Позвать жить к себе',
          icon: 'home',
          // This happens as soon as it is chosen and takes no place in the queue.
          act: () => void join(world, other),
          closed: world.family.length < FAMILY_LIMIT ? null : 'Дома нет места',
        },
      ]
    : [];

function simMenu(world: World, sim: Sim, other: Sim): Option[] {
  // Until a burglar is on his way out, chasing him is all that is offered. Once he is leaving he
  // gets the ordinary talk menu.
  const { duty } = other;
  if (duty?.kind === 'burglar' && duty.phase !== 'leave')
    return [
      {
        label: 'Прогнать вора',
        icon: 'badge',
        act: () => Services.chase(world, other, sim),
        closed: isAtLeast(sim, 'teen') ? null : 'Лучше спрятаться',
      },
    ];
  const talk = SECTIONS.flatMap((section): Option[] => {
    // Three reasons mean that the talk does not suit these two at all, and such rows are left out;
    // any other reason is shown. They are matched by their exact text, which has to agree with
    // what the social rules return.
    const list = Object.values(SOCIALS)
      .filter((row) => row.section === section.id)
      .map((row) => ({ row, closed: whyNotSay(world, sim, other, row) }))
      .filter(({ closed }) => closed !== 'Не тот возраст' && closed !== 'Это родня' && closed !== 'Это для маленьких');
    // A section with nothing left in it would open an empty submenu.
    if (list.length === 0) return [];
    // Sections not named here get the plain talk icon.
    const icon =
      { romance: 'heart', mean: 'storm', jokes: 'laugh', news: 'news', family: 'baby' }[section.id as string] ?? 'talk';
    return [
      {
        label: `${section.name}…`,
        icon,
        section: list.map(({ row, closed }) => ({
          label: row.name,
          icon,
          ad: row.id,
          with: other.id,
          closed,
          tip: { title: row.name, text: `«${row.say}»` },
        })),
      },
    ];
  });
  return [...moveIn(world, sim, other), ...talk];
}

/** He telephones from home, and otherwise does what needs no thing. */
function selfMenu(world: World, sim: Sim): Option[] {
  // Needs somebody who has a home; the chosen one is taken to have one.
  const lot = sim.home!;
  // An item marked `gone` is still found in the list, so it has to be passed over.
  const phone = lot.house.items.find(({ kind, gone }) => KINDS[kind]!.base === 'phone' && !gone);
  // The phone's own menu is used again, cut down to actions marked as calls. The entry for buying
  // lost things has no `ad` of its own, so it appears only when the phone itself is pointed at.
  const calls = phone
    ? itemMenu(world, sim, lot, phone).filter(({ ad }) => ad && ADS[ad]!.phone)
    : [{ label: 'Телефон', closed: 'Дома нет телефона' }];
  // Calling starts with childhood, and packing is offered only to somebody with a `townHome`,
  // which `moveOut` reads without asking.
  return [
    ...(isAtLeast(sim, 'child') ? [{ label: 'Позвонить…', icon: 'phone', section: calls }] : []),
    ...Opps.selfMenu(world, sim),
    ...(sim.townHome ? [{ label: 'Съехать…', icon: 'bag', section: [moveOut(world, sim)] }] : []),
  ];
}

/** Whoever came from the town may go back there at any time. */
const moveOut = (world: World, sim: Sim): Option => ({
  label: 'Собрать чемодан',
  icon: 'bag',
  tip: { title: 'Собрать чемодан', text: `Вернётся по адресу: ${sim.townHome!.name}.` },
  // The news goes out only if `leave` agrees; otherwise nothing is said.
  act: () => {
    if (leave(world, sim)) post(world, 'rel', `${sim.name} съезжает. Подушка просится следом`, { sim: sim.id });
  },
});

function lotMenu(world: World, sim: Sim, lot: Lot): Option[] {
  const [x, z] = lot.doorOut;
  // `enter` is set only for a closed lot. The options below change `lot` and `enter` to tell going
  // in from merely walking up to the door.
  const goal = { x, z, floor: 0, lot: null, enter: lot.closed ? lot : null };
  if (lot === sim.home) return [{ label: 'Домой', icon: 'home', go: { ...goal, lot, enter: null } }];
  // A bare plot cannot be entered, even when it is closed.
  const enter = lot.closed && lot.kind !== 'plot' ? [{ label: 'Зайти', icon: 'home', go: goal }] : [];
  // Work and opportunities lead into the lot whether it is closed or not, so they get `enter` in
  // any case, while the shop keeps the plain goal.
  return [
    ...Jobs.lotMenu(world, sim, { ...goal, enter: lot }),
    ...Opps.lotMenu(world, sim, { ...goal, enter: lot }),
    ...(lot.id === 'shop' ? Econ.shopMenu(world, sim, goal) : []),
    ...enter,
    { label: 'Подойти', icon: 'walk', go: { ...goal, enter: null, lot } },
    ...(sim.hasCar ? [{ label: 'Подъехать', icon: 'walk', go: { ...goal, enter: null, lot, car: true } }] : []),
  ];
}

function bagMenu(world: World, sim: Sim, index: number): Option[] {
  const thing = sim.bag?.[index];
  // The place may have been emptied since it was pointed at; then there is nothing to choose.
  if (!thing) return [];
  // An aquarium counts only while it holds no tank record, so one that is in use does not make
  // room for another fish.
  const tanks = sim.home?.house.items.some(
    (item) => KINDS[item.kind]!.base === 'aquarium' && !Fish.tankOf(sim.home!, item.index),
  );
  const ponds = sim.home?.house.items.some((item) => KINDS[item.kind]!.base === 'pond');
  const fish: Option[] =
    thing.k === 'fish'
      ? [
          { label: 'Отпустить', bag: index, use: 'free', icon: 'fish' },
          {
            label: 'В аквариум',
            bag: index,
            use: 'tank',
            icon: 'fish',
            closed: tanks ? null : 'Дома нет свободного аквариума',
          },
          { label: 'В пруд', bag: index, use: 'pond', icon: 'fish', closed: ponds ? null : 'Дома нет пруда' },
        ]
      : [];
  return [
    ...fish,
    ...Garden.itemMenu(world, sim, thing, index),
    ...Art.itemMenu(world, sim, thing, index),
    {
      label: 'Выложить в общую сумку',
      icon: 'basket',
      // Taking the thing out moves everything behind it one place down: after index 1 goes, the
      // old 2 is the new 1. Bag options built before that no longer point at the same things.
      act: () => void world.shared.push(...sim.bag!.splice(index, 1)),
    },
  ];
}

/** Does what has been chosen. A text tells why it came to nothing. */
export function take(world: World, sim: Sim, option: Option, isFirst = false): string {
  // The order of the tests matters: an option's own function comes first, then a use of the bag,
  // then `ad` or `go`. `closed` is not looked at here.
  if (option.act) {
    option.act();
    return '';
  }
  // Compared with undefined because 0 is a real place in the bag.
  if (option.use !== undefined && option.bag !== undefined) {
    const thing = sim.bag?.[option.bag];
    // What the thing is decides for fish; for the rest the use decides, with garden uses named and
    // all others going to art.
    const act: Act | null =
      thing?.k === 'fish'
        ? Fish.use(world, sim, option.bag, option.use)
        : ['plant', 'eat', 'juice'].includes(option.use)
          ? Garden.use(world, sim, option.bag, option.use)
          : Art.use(world, sim, option.bag, option.use);
    // No act at all also gives an empty answer. Only an act that `add` turns down brings the text
    // about the full queue.
    return !act || add(world, sim, act, isFirst) ? '' : 'очередь полна';
  }
  const act = actOf(sim, option);
  return !act || add(world, sim, act, isFirst) ? '' : 'очередь полна';
}

function actOf(sim: Sim, option: Option): Act | null {
  // Without a lot of its own, an action with a partner takes place on the lot where the chosen one
  // is now, and one without a partner at home. −1 stands for no item and for no partner.
  if (option.ad)
    return adAct(option.ad, option.lot ?? (option.with === undefined ? sim.home : sim.lot), option.item ?? -1, {
      with: option.with ?? -1,
      ...(option.pick !== undefined && { pick: option.pick }),
      ...(option.spot && { spot: option.spot }),
      ...(option.mode && { mode: option.mode }),
    });
  // An option that merely opens a section has neither `ad` nor `go` and comes to nothing.
  if (!option.go) return null;
  // If several are set, selling goes before buying and buying before delivering. What is bought or
  // delivered becomes the `pick`.
  const mode = option.sell ? 'sell' : option.buy ? 'buy' : option.deliver ? 'deliver' : undefined;
  return goAct(option.go, {
    ...(mode && { mode }),
    ...((option.buy ?? option.deliver) && { pick: option.buy ?? option.deliver }),
    ...(option.job && { job: option.job }),
    ...(option.work && { work: true }),
  });
}

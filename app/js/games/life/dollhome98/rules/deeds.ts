/*
 * Maps names of deeds to what they do to the world, and tells through `isReady` whether an action
 * can be offered at all. A deed gets the world, the sim, his act and the minutes passed; it finds
 * its lot and item through the small lookups at the top, changes state mostly by calling the other
 * rule modules, and reports through `note` or a post. Deeds whose names begin with ~ are the ones
 * that use the minutes, and several keep their progress on the sim, the canvas or the school
 * record between calls. What a deed returns matters, since a text ends the action with that
 * reason.
 */
import { KINDS } from '../tables/objects.ts';
import * as Art from './art.ts';
import { choose, lower, roll } from './core.ts';
import * as Econ from './econ.ts';
import * as Fish from './fish.ts';
import * as Food from './food.ts';
import * as Garden from './garden.ts';
import * as Jobs from './jobs.ts';
import { addMood, bubble, moodOf, sameRoom } from './moods.ts';
import { deliver } from './opps.ts';
import { adAct } from './queue.ts';
import { ENGAGED, listOf, other } from './rel.ts';
import * as Services from './services.ts';
import { chessGame } from './skills.ts';
import { invite, planParty } from './social.ts';
import { bump, hasPerk, stat } from './stats.ts';
import { type Act, type Item, isAtLeast, type Lot, nowOf, owns, post, type Sim, type World } from './types.ts';
import * as Upkeep from './upkeep.ts';

/** A text ends the action with that reason; `true` of a deed that lasts ends it well. */
type Deed = (world: World, sim: Sim, act: Act, minutes: number) => unknown;

/**
 * Deeds ask for the base and not the kind, so variants of a fridge or a table are treated alike.
 */
const baseOf = (item: Item): string => KINDS[item.kind]!.base;
const lotOf = (world: World, act: Act): Lot | undefined => world.lots[act.lot];
/**
 * Undefined when the act has no real item, as with the -1 of a book read from the bag; deeds that
 * add `!` rely on being started from an item.
 */
const itemOf = (world: World, act: Act): Item | undefined => lotOf(world, act)?.house.items[act.item];
const note = (world: World, sim: Sim, text: string, isQuiet = false): void =>
  post(world, 'deed', text, { sim: sim.id, quiet: isQuiet });

/** Whether an action is there to be taken: food on the table, weeds in the bed, a bill in the box. */
export function isReady(world: World, sim: Sim, lot: Lot, item: Item, when: string): boolean {
  // Looked up once for the plant cases below. Where nothing grows it is undefined, and those cases
  // then answer false.
  const plant = Garden.plantAt(lot, item.index);
  switch (when) {
    case '':
      return Food.mealReady(lot, item, '');
    case 'serving':
    case 'leftovers':
    case 'meals':
    case 'burning':
    case 'burnt':
      return Food.mealReady(lot, item, when);
    case 'homework':
      return sim.school?.homeworkDue === true && !sim.school.homework;
    case 'helpwork':
      // Looks for another member of the family on this lot with homework due, by the same test as
      // `~helpHome`, so the offer and the deed agree.
      return world.family.some((one) => one !== sim && one.school?.homeworkDue && one.lot === lot);
    case 'theft':
      // Holds while a stolen thing is not yet given up as lost, or while a burglar is about.
      return (
        world.service.stolen.some(({ lost }) => !lost) || world.dollhome.some(({ duty }) => duty?.kind === 'burglar')
      );
    case 'anyfire':
      return Food.burning(lot);
    case 'canvas':
      return lot.canvases?.has(item.index) ?? false;
    case 'daytime':
      // From after 11:00 to before 21:00, both ends excluded.
      return world.clock > 660 && world.clock < 1260;
    case 'night':
      // After 20:00 or before 5:30. The two halves are joined by "or" because the night runs over
      // midnight. Between 20:00 and 21:00 both day and night hold.
      return world.clock > 1200 || world.clock < 330;
    case 'broken':
      return Upkeep.brokenKind(lot, item.index) !== undefined;
    case 'own':
      return lot === sim.home && sim.bag !== null;
    case 'tank':
      return Fish.tankOf(lot, item.index) !== undefined;
    case 'plant':
      return plant !== undefined && !plant.dead;
    case 'dry':
      // A living plant with less than 60 water; at 60 it is not yet dry.
      return plant !== undefined && !plant.dead && plant.water < 60;
    case 'weeds':
      return plant?.weeds === true && !plant.dead;
    case 'fruit':
      return plant?.fruit === true;
    case 'dead':
      return plant?.dead === true;
    case 'bills':
      // Being able to pay the cheapest bill is enough: with bills of 40 and 90, funds of 50 make
      // it ready.
      return (
        Services.due(world) > 0 &&
        lot === sim.home &&
        world.funds >= Math.min(...Services.unpaid(world).map(({ amount }) => amount))
      );
    case 'paper':
      return world.service.paper === world.day && lot === sim.home;
    case 'engaged':
      // `f` is a set of bits, so the engagement is tested with a mask and other marks do not
      // disturb it.
      return listOf(world, sim).some(({ f }) => f & ENGAGED);
    case 'baby':
      return world.family.some((one) => !isAtLeast(one, 'child') && one !== sim);
    // A name without a case counts as ready, so a misspelt condition lets the action through.
    default:
      return true;
  }
}

/**
 * The result is thrown away with `void`, since a text returned from here would end the action as a
 * failure.
 */
const call =
  (role: string): Deed =>
  (world, sim) =>
    void Services.call(world, sim, role);
/**
 * Here the answer of the garden is passed on, so a reason given there reaches the action.
 */
const tend =
  (deed: string): Deed =>
  (world, sim, act) =>
    Garden.tend(world, sim, act, deed);

const boxThings = [
  'Провод от чего-то. Провод оставлен',
  'Тарелки, завёрнутые в старую газету. Газета интереснее',
  'Письмо прежних хозяев: «Не открывайте эту коробку»',
  'Ёлочная игрушка и прошлогодний снег',
];
const letters = [
  'Письмо от тёти: «Пишу, потому что конверт был».',
  'Открытка с моря, которое отсюда видно.',
  'Приглашение на собрание, где выберут, кто его не посещает.',
  'Письмо не вам. Вы прочли, извинились, ответили.',
  'Реклама тишины. Очень громкая.',
];
const spied = [
  'Напротив тоже телескоп. Помахали',
  'У соседей ужин. Пересаливают',
  'Кто-то учит кота считать. Кот списывает',
  'Окно закрыли газетой. Вчерашней, пришлось читать',
];

/** Who has less than this in him eats what he has cooked. */
const HUNGRY = 80;

/**
 * A sound is a post with no text; it carries the name and the place where the sim stands.
 */
const sound = (world: World, { x, z }: Sim, name: string): void => {
  post(world, 'sound', '', { name, x, z });
};

export const deeds: Readonly<Record<string, Deed>> = {
  // Kitchen.
  '!egg': (world, sim) => {
    // The money is taken first, and a refusal ends the deed before the egg appears.
    if (!Econ.spend(world, 2)) return 'яйцо было последним и на него нет денег';
    bubble(sim, 'egg', 9);
  },
  '>eggDone': (world, sim) => {
    bump(sim, 'egg');
    bump(sim, 'eaten');
    // The dish is added at the sim's home and not at the lot of the act, so he must have a home.
    Upkeep.upkeepOf(sim.home!).dishes++;
    if (roll(world) < 0.4) note(world, sim, `${sim.name} варит одно яйцо. Яйцо вышло с характером`);
  },
  '!cook': (world, sim, act) => {
    const lot = lotOf(world, act)!;
    // The answer is either true or a text. The fire is recognised by its exact wording, so this
    // must match the text in `Food`; other refusals get a small first letter like the reasons
    // elsewhere here.
    const answer = Food.startCooking(world, sim, act, lot, itemOf(world, act)!);
    if (answer === true) sound(world, sim, 'match');
    if (answer === 'Загорелось!') {
      bubble(sim, 'fire', 8);
      return answer.toLowerCase();
    }
    return answer === true ? true : answer.charAt(0).toLowerCase() + answer.slice(1);
  },
  '>serve': (world, sim, act) => {
    const lot = lotOf(world, act)!;
    // The last resort for the dish: first comes the counter or table named by the act, then the
    // first one not gone, then the cooker itself.
    const own = itemOf(world, act)!;
    const place =
      lot.house.items.find((item) => item.index === act.at && ['counter', 'table'].includes(baseOf(item))) ??
      lot.house.items.find((item) => ['counter', 'table'].includes(baseOf(item)) && !item.gone) ??
      own;
    // `place` serves twice, for the dish and for the meal queued below, so the cook goes to eat
    // where he has put the food. Missing needs count as 100 and queue nothing.
    Food.serve(world, sim, act, lot, place);
    // Whoever is sent to the stove and on to work does not leave hungry.
    if (!act.auto && (sim.needs?.hunger ?? 100) < HUNGRY) sim.queue.unshift(adAct('eat_meal', lot, place.index));
    const upkeep = Upkeep.upkeepOf(lot);
    upkeep.trash += 1;
    // A self-cleaning cooker saves the dish from cooking; the plate is counted later, in `>plate`.
    if (!own.up?.includes('selfclean')) upkeep.dishes += 1;
  },
  '!take': (world, sim, act) => {
    const item = itemOf(world, act)!;
    // A fridge is named as a whole, other places by the item itself. A failed take means that the
    // serving went to someone else between the choice and the arrival.
    return Food.takeServing(world, sim, act, lotOf(world, act)!, baseOf(item) === 'fridge' ? 'fridge' : item)
      ? true
      : 'кто-то успел раньше';
  },
  '>plate': (world, sim, act) => {
    Food.eaten(world, sim, act);
    const upkeep = Upkeep.upkeepOf(lotOf(world, act)!);
    upkeep.dishes++;
    upkeep.trash += 0.5;
  },
  '>store': (world, sim, act) => {
    // `store` tells how much was put away, so an empty table gets its own message.
    const count = Food.store(lotOf(world, act)!);
    note(world, sim, count ? 'Еда в холодильнике. Завтра она станет умнее' : 'Убирать нечего', true);
  },
  '>spoiled': (world, sim, act) => {
    const count = Food.throwSpoiled(world, lotOf(world, act)!);
    note(world, sim, count ? 'То, что было обедом, вынесено с почестями' : 'Всё ещё еда. На вид');
  },
  // Home.
  '>chore': (world, sim, act) => {
    // Washing by hand and the dishwasher both clear the dishes. An act with an unlisted ad, or
    // with none, also counts as dishes.
    const chore =
      { wash_dishes: 'dishes', dishwasher_run: 'dishes', trash_out: 'trash', scrub_toilet: 'toilet', mop: 'puddle' }[
        act.ad ?? ''
      ] ?? 'dishes';
    Upkeep.choreDone(world, sim, act, chore);
  },
  '>coins': (world, sim) => {
    // From 0 to 5 coins; one time in six it is 0, and then there is just the button and no entry
    // in the accounts.
    const sum = Math.floor(roll(world) * 6);
    if (sum) Econ.earn(world, sum, `${sim.name}: под подушками §${sum} и пуговица`, sim);
    else note(world, sim, 'Под подушками пуговица. Она уже ничья');
  },
  '>scrap': (world, sim) => void Econ.give(world, sim, Econ.item('oddity', 'scrap', { v: 12, at: nowOf(world) })),
  '>flush': (world, sim, act) => {
    sound(world, sim, 'flush');
    // Leaves after the sound but before the dirt, so a self-cleaning toilet is heard and stays
    // clean.
    if (itemOf(world, act)?.up?.includes('selfclean')) return;
    const { dirt } = Upkeep.upkeepOf(lotOf(world, act)!);
    dirt[act.item] = (dirt[act.item] ?? 0) + 1;
  },
  '>dress': (_world, sim) => {
    // The two parts step at different lengths and wrap round: top 13 and legs 7 become 0 and 2. As
    // 14 and 9 share no factor, the same outfit returns after 126 changes.
    sim.look = { ...sim.look, top: (sim.look.top + 1) % 14, legs: (sim.look.legs + 4) % 9 };
  },
  '>box': (world, sim) => note(world, sim, `${sim.name} открывает коробку. ${choose(world, boxThings)}`),
  '>beep': (world, sim) => {
    note(world, sim, 'Датчик пискнул. Датчик жив', true);
  },
  '>alarm': (world, sim) => {
    // Switched before the note, so the text below reads the new state.
    sim.home!.house.alarm = !sim.home!.house.alarm;
    note(
      world,
      sim,
      sim.home!.house.alarm
        ? 'Сигнализация включена. Спать теперь страшнее'
        : 'Сигнализация выключена. Вор предупреждён',
    );
  },
  '>soothe': (world, sim) => {
    // Reaches the little ones of the whole family, wherever they are. The need stops at 100, so 75
    // becomes 100 and not 115.
    for (const child of world.family)
      if (!isAtLeast(child, 'child') && child.needs) child.needs.social = Math.min(100, child.needs.social + 40);
    bump(sim, 'soothed');
  },
  '>stoveChecked': (_world, sim) => {
    // A mood begins with its id. A sim without a list of moods keeps null.
    sim.moods = sim.moods?.filter(([id]) => id !== 'stoveWorry') ?? null;
  },
  '>accident': (world, sim) => {
    addMood(world, sim, 'accident');
    if (sim.lot) Upkeep.addPuddle(world, sim.lot, sim.x, sim.z, sim.floor, -1);
  },
  '>repaired': (world, sim, act) => {
    const item = itemOf(world, act)!;
    // The danger is there for electric things and for someone with no handiness experience at all;
    // the first experience ends it.
    const isLive = Upkeep.ELECTRIC.includes(baseOf(item)) && !sim.skill?.xp.handiness;
    // The roll comes after `isLive`, so an ordinary repair draws nothing from the generator. A
    // shock returns before `Upkeep.repaired`, and the thing stays broken.
    if (isLive && roll(world) < 0.25) {
      addMood(world, sim, 'burn');
      return 'ток оказался не выключен';
    }
    Upkeep.repaired(world, sim, lotOf(world, act)!, item);
    note(world, sim, `${sim.name} чинит: ${lower(KINDS[item.kind]!.name)}. Осталась одна деталь`);
  },
  '>upgraded': (world, sim, act) => Art.install(world, sim, act),
  '~tinker': (_world, sim, _act, minutes) => stat(sim, 'tinkerMins', minutes),
  '>gadget': (world, sim) => {
    // An even chance of either thing, valued from 30 to 69.
    Econ.give(
      world,
      sim,
      Econ.item('oddity', roll(world) < 0.5 ? 'gadget' : 'lamp', {
        v: 30 + Math.floor(roll(world) * 40),
        at: nowOf(world),
      }),
    );
    bump(sim, 'gadget');
  },
  '>sewn': (world, sim) =>
    void Econ.give(
      world,
      sim,
      Econ.item('oddity', 'pants', { v: 20 + Math.floor(roll(world) * 20), at: nowOf(world) }),
    ),
  '>burnt': (world, sim) => note(world, sim, 'Письма сгорели. Почерк остался'),
  '~beat': (world, sim, act, minutes) => {
    const lot = lotOf(world, act)!;
    // Looked up anew in each tick, because someone else may have put the fire out; then the deed
    // ends well.
    const fire = Food.fireOn(lot, act.item);
    if (!fire) return true;
    // Minutes gather on the sim until there are 3, which make one blow. The count then goes back
    // to 0 and any surplus is lost. An interrupted blow is kept for the next time.
    sim.traitState.beat = (sim.traitState.beat ?? 0) + minutes;
    if (sim.traitState.beat < 3) return false;
    sim.traitState.beat = 0;
    Food.beat(world, sim, lot, fire);
    // One blow need not be enough, so the action goes on until the fire at this item is gone.
    return Food.fireOn(lot, act.item) === undefined;
  },
  '>clean': (world, sim, act) => Food.clean(world, sim, itemOf(world, act)!),
  // Pleasures.
  '~tv': () => {},
  '~book': () => {},
  '~mirror': (_world, sim, _act, minutes) => stat(sim, 'mirrorMins', minutes),
  '~workout': (_world, sim, act, minutes) => {
    stat(sim, 'workoutMins', minutes);
    // Minutes at the punchbag count twice over, here and as workout.
    if (act.ad === 'punchbag_hit') stat(sim, 'punchMins', minutes);
    bump(sim, 'workout', minutes);
  },
  '~music': (world, sim, act, minutes) => {
    // Part of a word is searched for, so "dance" and "dancing" both fit.
    if (act.ad?.includes('danc')) stat(sim, 'danceMins', minutes);
    // From here on it is about the piano; listening and dancing earn no music minutes.
    if (!act.ad?.startsWith('piano')) return;
    stat(sim, 'musicMins', minutes);
    if (!hasPerk(sim, 'maestro')) return;
    // Those in the same room gain 0.6 fun a minute, so ten minutes give 6, up to 100. The player
    // is left out.
    for (const { needs } of world.family.filter((one) => one !== sim && sameRoom(one, sim)))
      if (needs) needs.fun = Math.min(100, needs.fun + 0.6 * minutes);
  },
  '>takeGuitar': (world, sim, act) => {
    const { home } = sim;
    // The guitar leaves its stand after the bag has accepted it; if `give` refuses, it stays where
    // it was. The index in `x.item` is what the "stand" use needs later to put it back.
    if (home && Econ.give(world, sim, Econ.item('guitar', 'stand', { at: nowOf(world), x: { item: act.item } })))
      Upkeep.takeAway(world, home, act.item);
  },
  '>chess': (world, sim) => chessGame(world, sim),
  '>spy': (world, sim) => note(world, sim, `${sim.name} смотрит в телескоп. ${choose(world, spied)}`),
  '>hack': (world, sim) => {
    // Six times in ten it brings from 40 to 129. Otherwise the fine is 60, and if it cannot be
    // paid, nothing is said.
    if (roll(world) < 0.6)
      Econ.earn(world, 40 + Math.floor(roll(world) * 90), `${sim.name}: чужая игра с чужим рекордом продана`, sim);
    else if (Econ.spend(world, 60)) note(world, sim, 'Там тоже кто-то сидел. Штраф §60');
  },
  '>gnome': (world, sim) => note(world, sim, 'Гном упал лицом к дому. Теперь он видит всё'),
  '>wishCoin': (world, sim) => {
    Econ.spend(world, 1);
    // In 8 cases of 100 the fountain gives 25 back.
    if (roll(world) < 0.08) {
      addMood(world, sim, 'foundIt');
      Econ.earn(world, 25, `${sim.name}: фонтан дал сдачу, +§25`, sim);
    }
  },
  '>busk': (world, sim) => {
    const skill = sim.skill?.xp.guitar ?? 0;
    // Experience of 500 and a roll of 0.5 make 8 + 20 + 7 = 35, or 56 with the perk.
    const sum = Math.round((8 + skill / 25 + roll(world) * 14) * (hasPerk(sim, 'busker') ? 1.6 : 1));
    stat(sim, 'coinsEarned', sum);
    Econ.earn(world, sum, `${sim.name}: в шапке §${sum}. Одна монета старая и обидчивая`, sim);
  },
  // Work.
  '>jobFind': (world, sim, act) => {
    // Careers that the sim cannot take are sifted out first, so without a pick he gets the first
    // open offer. With none left, or if hiring fails, the reason is returned.
    const offers = Jobs.dailyOffers(world, sim).filter((career) => !Jobs.whyNot(sim, career));
    const id = act.pick ?? offers[0]?.id;
    if (!id || !Jobs.hire(world, sim, id)) return 'по объявлению ответила тишина';
  },
  '>jobHome': (world, sim) => {
    if (!sim.job) return 'сначала нужна работа';
    // Performance rises before the pay is worked out, so `Jobs.pay` sees the new figure. Work at
    // home brings half of it.
    sim.job.perf = Math.min(100, sim.job.perf + 4);
    Econ.earn(
      world,
      Math.round(Jobs.pay(sim.job) * 0.5),
      `${sim.name}: работа на дому, +§${Math.round(Jobs.pay(sim.job) * 0.5)}`,
      sim,
    );
  },
  '~write': (world, sim, act, minutes) => Art.writeTick(world, sim, act, minutes),
  '~paint': (world, sim, act, minutes) => Art.paintTick(world, sim, act, minutes),
  '>scrapCanvas': (world, _sim, act) => void lotOf(world, act)?.canvases?.delete(act.item),
  '~homework': (world, sim, _act, minutes) => {
    const { school } = sim;
    // Homework may have been finished or dropped since the last tick; that ends the action well.
    if (!school?.homeworkDue) return true;
    // A mood above 20 brings 40 minutes of homework down to about 31. The progress lies in the
    // school record, so a break loses nothing.
    school.hwDone += minutes * (moodOf(sim) > 20 ? 1.3 : 1);
    return school.hwDone >= 40 ? Jobs.homeworkDone(world, sim) : false;
  },
  '~helpHome': (world, sim, _act, minutes) => {
    // The pupil is sought again in each tick and must still be on the same lot, otherwise the help
    // is over.
    const pupil = world.family.find((one) => one !== sim && one.school?.homeworkDue && one.lot === sim.lot);
    if (!pupil?.school) return true;
    // Adds to the same count as the pupil's own work, so two at it finish sooner. Help alone takes
    // about 27 minutes, whatever the helper's mood.
    pupil.school.hwDone += minutes * 1.5;
    return pupil.school.hwDone >= 40 ? Jobs.homeworkDone(world, pupil) : false;
  },
  // Telephone.
  '!ring': (world, sim) => sound(world, sim, 'dial'),
  '!online': (world, sim) => sound(world, sim, 'modem'),
  '>called': (world, sim, act) => {
    const friend = world.dollhome[act.with];
    if (!friend) return;
    // A call warms a relation that exists, up to 100, but does not make a new one.
    const rel = listOf(world, sim).find((one) => other(world, one, sim) === friend);
    if (rel) {
      rel.v = Math.min(100, rel.v + 5);
      rel.last = nowOf(world);
    }
    // A plain chat ends here; the two other modes go on to an invitation.
    if (act.mode !== 'invite' && act.mode !== 'date') return;
    const comes = invite(world, sim, friend, act.mode === 'date' ? 'date' : 'guest', 40, 200);
    note(
      world,
      sim,
      comes
        ? `${friend.name} придёт через час. Или раньше, там скучно`
        : `${friend.name} не может. Причина обещала перезвонить`,
    );
  },
  '>order': (world, sim, act) => Services.replace(world, sim, Number(act.pick)),
  '>pizza': call('pizza'),
  '>maid': call('maid'),
  '>repairman': call('repair'),
  '>police': call('police'),
  '>firemen': call('fire'),
  '>nanny': call('nanny'),
  '>wedding': (world, sim) => {
    // There is room for one celebration at a time, and a wedding shares that place with a party.
    if (world.party) return 'праздник уже назначен';
    const rel = listOf(world, sim).find(({ f }) => f & ENGAGED);
    if (!rel) return 'жениться пока не на ком';
    const partner = other(world, rel, sim);
    const count = planParty(world, sim, 'wedding', [sim.id, partner.id]);
    // Read after `planParty`, which fills `world.party`. The start counts minutes over all days,
    // so 5400 leaves 1080 within the day, which is 18:00.
    const hour = Math.floor((world.party!.start % 1440) / 60);
    note(world, sim, `Свадьба в ${hour}:00. ${partner.name} знает, гостей ${count}, торт в раздумьях`);
    return undefined;
  },
  '>party': (world, sim) => {
    if (world.party) return 'праздник уже назначен';
    const count = planParty(world, sim);
    if (!count) {
      // With no guests the plan is taken back; left in place it would make the next attempt fail
      // as already arranged.
      world.party = null;
      return 'звать некого. Пока';
    }
    note(
      world,
      sim,
      `Вечеринка в ${Math.floor((world.party!.start % 1440) / 60)}:00, придут ${count}. Стулья считайте сами`,
    );
  },
  // Water, earth, and what lies on it.
  '~fish': (world, sim, act, minutes) => Fish.tick(world, sim, act, minutes * (owns(sim, 'luckyHook') ? 1.3 : 1)),
  '>scan': (world, sim, act) => Fish.scan(world, sim, act),
  '>scanPond': (world, sim, act) => Fish.scan(world, sim, act),
  '>tankPut': (world, sim, act) => Fish.tankAct(world, sim, act, 'put'),
  '>tankTake': (world, sim, act) => Fish.tankAct(world, sim, act, 'take'),
  '>pondStock': (world, sim, act) => Fish.stock(world, sim, act),
  '>plant': tend('plant'),
  '>water': tend('water'),
  '>weed': tend('weed'),
  '>feed': tend('feed'),
  '>harvest': tend('harvest'),
  '>digOut': tend('digOut'),
  '>collect': (world, sim, act) => Garden.collect(world, sim, act),
  // The mailbox.
  '>mail': (world, sim, act) => {
    const { mail } = world.service;
    // The oldest letter is taken out and shown. Without one the note tells what else is in the
    // box, and quietly if the sim went there by himself.
    const letter = mail.letters.shift();
    note(world, sim, letter ?? `В ящике ${Services.mailText(world)}`, act.auto && !letter);
    // The new letter is added after the note, so it is found on the next visit and not on this
    // one.
    if (!letter && roll(world) < 0.2) mail.letters.push(choose(world, letters));
  },
  '>payBills': (world, sim) => void Services.payBills(world, sim),
  '>paper': (world, sim, act) => {
    // Someone who fetches the paper by himself does not open it before the player.
    if (!act.auto) post(world, 'readPaper', '', { sim: sim.id });
  },
  /** Whoever has come somewhere on an errand does it now. */
  '>arrive': (world, sim, act) => {
    // Being inside goes before standing on the lot, and the prefix keeps the two kinds of visit
    // apart in the counters.
    const lot = sim.inside ?? sim.lot;
    if (lot) bump(sim, `${sim.inside ? 'in' : 'at'}_${lot.id}`);
    // The mode decides first; a job in the act is taken up when none of the three modes applies.
    // Buying and delivering need a pick.
    if (act.mode === 'sell') Econ.sellAll(world, sim);
    else if (act.mode === 'buy') Econ.buySeeds(world, sim, act.pick!);
    else if (act.mode === 'deliver') deliver(world, sim, act.pick!);
    else if (act.job) Jobs.hire(world, sim, act.job);
  },
};

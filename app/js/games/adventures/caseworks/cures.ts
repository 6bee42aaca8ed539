/*
 * Brings the hypnotised men to their senses with a blow to the head, then plays the scene that
 * takes them away again. Both cures here set their own flag and end in `checkCures`, which goes on
 * when all three flags are present, in whatever order they came. On the street it leads straight
 * into `vanScene`, which hypnotises the three once more and hands over to the chase; elsewhere a
 * line sends the player outside.
 */
import type { Script } from '../kit/records.ts';
import { reach } from '../kit/stage/deeds.ts';
import type { Game } from '../kit/stage/game.ts';
import { lines } from '../kit/stage/lines.ts';
import { vanChase } from './chase.ts';

/** All three are sane again, which lasts until the van opens its doors. */
export function* checkCures(g: Game): Script {
  const { ofreyCured, zenockCured, tollupCured, allCured } = g.flags;
  if (!ofreyCured || !zenockCured || !tollupCured || allCured) return;
  // Set before the first yield, so a second call while the lines are playing returns at the check
  // above.
  g.flags.allCured = true;
  yield g.say('drovik', 'Три удара, три здоровых человека. Медицина, о которой молчат.');
  // `dropBall` goes back to the office before it calls this, so a last cure by the ball takes the
  // other branch.
  if (g.roomId === 'street') yield* vanScene(g);
  else yield g.say('plimb', 'Бежим на улицу! Они сейчас все встретятся и обнимутся, а мы пропустим!');
}

/** The three meet before the van, and the van meets them. */
export function* vanScene(g: Game): Script {
  const trio = [
    ['ofrey', 540],
    ['zenock', 516],
    ['tollup', 492],
  ] as const;
  for (const [id, x] of trio) {
    g.place(id, 'street', x, 152, 'e');
    // The three may come from different states, so all are brought to the same one before they
    // speak.
    Object.assign(g.actor(id), { visible: true, scripted: true, hypno: false, act: '', keepAct: false, v: '' });
  }
  // Not yielded: Plimb walks while the script waits for `drovik` alone.
  g.walkTo('plimb', 410, 156);
  yield g.walkTo('drovik', 438, 152);
  g.face('drovik', 'e');
  g.camLock = 388;
  yield* lines`
    ofrey: Зенок! Толлап! Сколько лет!
    tollup: Двадцать. Я считал. Я изображал календарь.
    zenock: А кто из нас сидел посередине?
    plimb: Да! Кто?! Я столько лет жду!
  `(g);
  g.sfx('tvon');
  g.fx.flash = 0.5;
  yield* lines`
    flinder: Де-е-ети! Добрый фургон приехал! В фургоне мультики!
  `(g);
  for (const [id] of trio) g.actor(id).hypno = true;
  g.sfx('hypno');
  yield* lines`
    ofrey: Перематывать не надо.
    zenock: Перематывать не надо.
    tollup: Перематывать… а можно я буду водителем? Не надо.
  `(g);
  for (const [id] of trio) {
    // The wait inside the loop sends them off one at a time, each gone before the next one starts.
    yield g.walkTo(id, 574, 168, { free: true, speed: 1.6 });
    g.place(id, 'nowhere');
    g.sfx('thump');
  }
  g.sfx('engine');
  yield g.walkTo('van', 800, 172, { free: true, speed: 3 });
  g.place('van', 'nowhere');
  yield* lines`
    plimb: Они уехали! И не сказали, кто посередине!
    drovik: Всё лечение насмарку. В машину, Плимб.
  `(g);
  g.camLock = null;
  yield* vanChase(g);
}

/** From the bureau's window on whoever paints below it. */
export function* dropBall(g: Game): Script {
  // The ball needs an uncured painter below. Returning here keeps it in the inventory.
  if (g.flags.ofreyCured || !g.flags.graffitiRuined) {
    yield g.say('drovik', 'Под окном пусто. Шар пропадёт зря, а он и так много пережил.');
    return;
  }
  yield reach(g);
  g.drop('ball');
  yield g.say('drovik', 'Осторожно, внизу. Сказал я очень тихо.');
  g.sfx('whoosh');
  // Kept because the scene moves to the street and the player must return to the same place in the
  // office.
  const spot = g.saveSpot();
  yield g.fadeOut(5);
  g.setRoom('street');
  g.camLock = 56;
  g.centerCam(true);
  yield g.fadeIn(5);
  // Marks when the ball starts to fall; it goes back to 0 after waits of 0.55 and 1.4, or 1.95 in
  // all.
  g.visit.ballT = g.time;
  yield 0.55;
  g.sfx('thump');
  g.fx.shake = 0.6;
  const ofrey = g.actor('ofrey');
  Object.assign(ofrey, { act: 'ko', keepAct: false, hypno: false });
  yield 1.4;
  g.visit.ballT = 0;
  Object.assign(ofrey, { act: '', dir: 's' });
  g.flags.ofreyCured = true;
  g.flags.knowCure = true;
  yield* lines`
    ofrey: Перематывать не на… Ой. А почему мне сорок лет?
    ofrey: И почему у меня в руке краска, а на стене этот тип?
  `(g);
  g.sfx('cheer');
  yield* g.goRoom('office', spot, { fade: 5 });
  yield* lines`
    drovik: Удар по голове снимает гипноз.
    plimb: А ещё надевает шишку! Очень выгодно!
  `(g);
  yield* checkCures(g);
}

/** The one who could be anybody stands still for once. */
export function* punchTollup(g: Game): Script {
  const tollup = g.actor('tollup');
  yield g.say('drovik', 'Ничего личного, доктор. И ничего докторского.');
  yield g.anim('drovik', 'punch', 0.3);
  g.sfx('punch');
  g.fx.shake = 0.7;
  Object.assign(tollup, { act: 'ko', keepAct: false });
  yield 1.4;
  Object.assign(tollup, { act: '', v: '', hypno: false, scripted: false, dir: 's' });
  Object.assign(g.flags, { tollupCured: true, tollupRunning: false, knowCure: true });
  yield* lines`
    tollup: Я доктор! Я медсестра! Я… Толлап. Надо же. Давно меня не было.
    plimb: С возвращением! Вы пропустили себя!
    drovik: Кто вас такими сделал?
    tollup: Флиндер. Он когда-то нас снимал. А теперь снимает с нас проценты.
  `(g);
  yield* checkCures(g);
}

/*
 * Lets the player paint the car and drive it to an address in the net. The colours are one string
 * in g.flags.car, a letter for each of three parts from front to back: the paint conversation
 * replaces letters in it, and the firewall compares the whole with PLATE. netDrive offers the
 * addresses already known, and the ride leads either into the bank or up to the firewall, which
 * opens the site or sends the car back. Both painting and driving are refused while the body is
 * small or flat.
 */
import type { Conversation, Dialog, DialogOption, Script, Spot } from '../kit/records.ts';
import { bye } from '../kit/stage/deeds.ts';
import type { Game } from '../kit/stage/game.ts';
import { lines } from '../kit/stage/lines.ts';
import { openBank } from './bank/bank.ts';
import { PAINTS, PLATE, ZONES } from './paints.ts';
import { body } from './world.ts';

// ── Seven cans ──

/** Whoever is too small for something hears how he gets tall again. */
function* unfit(g: Game, said: string): Script {
  yield g.say('drovik', said);
  if (g.first('unfit')) yield g.say('plimb', 'Сержант же ещё в колбе у Бромета! Достанем его, и ты снова будешь весь!');
}

export function* paintCar(g: Game): Script {
  const who = body(g);
  if (who === 'small' || who === 'flat') {
    yield* unfit(
      g,
      who === 'small'
        ? 'Я ниже колеса. Банку мне не поднять. Её и не видно, там этикетка.'
        : 'Плоская лапа кисть не держит. Кисть держит лапу.',
    );
    return;
  }
  if (g.first('paintCar'))
    yield g.say('drovik', 'Семь банок. Три части: нос, середина, хвост. Остальное вкус, а его мне не выдали.');
  g.closeup = { kind: 'paint5', t0: g.time, words: { x: 160, y: 20 } };
  yield g.talkTo('paint');
  // Needed for whoever stops early. After the third part the option has already cleared the
  // close-up itself, and clearing it again does no harm.
  g.closeup = null;
}

/** What each letter of the car is called. */
const coloursOf = (car: string): string[] =>
  [...car].map((letter) => PAINTS.find(({ id }) => id === letter)?.name.toLowerCase() ?? 'шашечки');

export function* afterPaint(g: Game): Script {
  // Letters are looked up one by one in PAINTS, and a letter not found there is called by the
  // chequered pattern. The hint about spelling waits until the firewall has been met.
  const car = String(g.flags.car);
  const [front, middle, back] = coloursOf(car);
  yield g.say('drovik', `Готово. Спереди ${front}, посередине ${middle}, сзади ${back}.`);
  if (car === PLATE)
    yield g.say('plimb', 'Дровик! Синий, красный, фиолетовый! СКФ! Это же наш номер! Машина подписалась сама собой!');
  else if (g.flags.fwSeen)
    yield g.say('plimb', 'Красиво! Только у той стены глаз нет! Она, по-моему, щупает буквы! По одной!');
  else yield g.say('plimb', 'Красиво! Поехали, пока не высохло! Я хочу, чтобы нас было видно и на ветре!');
}

/**
 * A conversation just opened has no zone yet, so painting begins at 0, the front.
 */
const zoneOf = ({ data }: Dialog): number => Number(data.zone ?? 0);

export const paint: Conversation = {
  options: (_, dialog) => [
    ...PAINTS.map(
      ({ id, name }, i): DialogOption => ({
        id: `c${i}`,
        icon: `paint5_${i}`,
        text: `${ZONES[zoneOf(dialog)]}: ${name.toLowerCase()}`,
        say: false,
        // Replaces one letter and stores the car at once, so stopping halfway keeps the new
        // colours beside the old ones. With "abc" and zone 1, paint x gives "axc". Each paint id
        // must stay a single character, or the parts after it would shift.
        *run(g: Game): Script {
          const zone = zoneOf(dialog);
          const letters = [...String(g.flags.car)];
          letters[zone] = id;
          g.flags.car = letters.join('');
          g.sfx('spray');
          yield 0.35;
          // Zones 0 and 1 move on to the next part, and the options then name it in their texts.
          // Zone 2 is the last and closes the conversation before the remarks.
          if (zone < 2) {
            dialog.data.zone = zone + 1;
            return;
          }
          g.closeup = null;
          g.endDialog();
          yield* afterPaint(g);
        },
      }),
    ),
    { ...bye, text: 'Хватит красить.', say: false },
  ],
};

// ── Addresses ──

export function* netDrive(g: Game): Script {
  const who = body(g);
  if (who === 'small' || who === 'flat') {
    yield* unfit(
      g,
      who === 'small'
        ? 'Я ниже педалей. Руль вижу как люстру.'
        : 'Плоский водитель проваливается между сиденьями. Там уже лежит мелочь. Плоская.',
    );
    return;
  }
  // With neither address known the menu would hold nothing but the refusal, so it is not opened.
  if (!g.flags.knowBank && !g.flags.knowSite) {
    yield g.say('drovik', 'Без адреса тут ехать некуда. Дорога бесконечная, бензин нарисованный.');
    return;
  }
  yield g.say('drovik', 'Машина просит адрес. Вежливо. Моя обычно просит масла.');
  yield g.talkTo('netdrive');
}

/**
 * Bank.leave puts the player on this same spot when he comes back from the bank; change both
 * together.
 */
const besideCar = { x: 470, y: 180, dir: 'e' } as const satisfies Spot;

/** A road sign comes nearer, and behind it the place. */
function* onTheWay(g: Game, text: string): Script {
  g.sfx('engine');
  yield g.fadeOut(4);
  // The duration given to the picture matches the 3 seconds waited below. The picture is left
  // standing, so the caller has to clear or replace it.
  g.closeup = { kind: 'netdrive5', t0: g.time, dur: 3, text, cols: String(g.flags.car), words: { x: 160, y: 40 } };
  yield g.fadeIn(4);
  yield 3;
}

/** It has no eyes, but all the time in the world. */
function* firewall(g: Game): Script {
  // Once infected is set, any colours will do: the car goes through without being read, and fwSeen
  // is left as it is.
  if (g.flags.infected) {
    g.closeup = {
      kind: 'firewall5',
      t0: g.time,
      cols: String(g.flags.car),
      read: 0,
      isLow: true,
      words: { x: 160, y: 34 },
    };
    yield* lines`
      firewall: Проезжайте. Буквы потом. Меня притушили тапком.
      drovik: Кто?
      firewall: Женщина. Сказала, я дымлю на ребёнка. Я и правда дымила.
    `(g);
    yield g.fadeOut(4);
    g.closeup = null;
    yield* g.goRoom('site', { x: 60, y: 178, dir: 'e' });
    return;
  }
  const car = String(g.flags.car);
  // The verdict is settled here, by the whole string. The loop below merely spells it out, raising
  // read from 1 to the number of letters so that the picture keeps step with the voice.
  const isOurs = car === PLATE;
  g.sfx('swell');
  g.closeup = { kind: 'firewall5', t0: g.time, cols: car, read: 0, words: { x: 160, y: 34 } };
  if (g.flags.fwSeen) yield* lines`firewall: Опять вы. Читаю по буквам. Не дышите на меня, я горю.`(g);
  else
    yield* lines`
      firewall: Стой. Я Огненная Стена. Глаз у меня нет. Есть терпение и азбука.
      drovik: У меня номер на бампере.
      firewall: Номер я знаю. Я читаю машину.
    `(g);
  for (const [at, letter] of [...car].entries()) {
    g.closeup!.read = at + 1;
    g.sfx('beep');
    yield g.say(null, letter === 'ш' ? 'Шашечки. Это «Ш».' : `«${letter.toUpperCase()}».`, { key: 'firewall' });
  }
  const read = car.toUpperCase();
  if (isOurs) {
    g.sfx('fanfare');
    yield* lines`
      firewall: Написано «СКФ». И машина «СКФ». Называется как есть.
      firewall: Вы не представляете, сколько тут ездит вранья. Проезжайте. Осторожно, я расступаюсь.
    `(g);
  } else {
    g.sfx('buzzer');
    yield g.say(null, `На номере «СКФ». На машине «${read}». Не сходится. Ошибка 403. Не принимайте близко к сердцу.`, {
      key: 'firewall',
    });
  }
  // Must be taken before the flag is set on the next line, or the explanation after the first
  // refusal would not be spoken.
  const isFirst = !g.flags.fwSeen;
  g.flags.fwSeen = true;
  yield g.fadeOut(4);
  g.closeup = null;
  if (isOurs) {
    yield* g.goRoom('site', { x: 60, y: 178, dir: 'e' });
    return;
  }
  // A refusal costs nothing but the ride: the colours stay, and the car can be painted again.
  yield* g.goRoom('street2', besideCar, { from: 'fw' });
  if (isFirst)
    yield* lines`
    plimb: Она читает краску! Красный у неё «К», а синий «С»! Я бы тоже так читал, если бы умел!
    drovik: Значит, перекрасим. Во что именно, написано на бампере.
  `(g);
}

export const netdrive: Conversation = {
  options: [
    {
      id: 'bank',
      text: 'ДНО.НЕТ. Банк.',
      icon: 'phone',
      say: false,
      when: ({ flags }) => flags.knowBank,
      *run(g: Game): Script {
        // The menu is closed before the ride, as what follows takes over the screen.
        g.endDialog();
        // Set by Bank.win, so a finished puzzle cannot be entered again from here.
        if (g.flags.paid) {
          yield g.say('drovik', 'Миллиард уже переехал. Возвращаться на место доброго дела неприлично.');
          return;
        }
        yield* onTheWay(g, 'ДНО.НЕТ');
        // The road is faded out and its picture cleared before the bank opens, since onTheWay
        // leaves it up. The other address skips this, because firewall puts its own picture in
        // place.
        yield g.fadeOut(4);
        g.closeup = null;
        yield* openBank(g);
      },
    },
    {
      id: 'site',
      text: 'ДОМ.СЕТЬ. Там живёт Интернет.',
      icon: 'internet',
      say: false,
      when: ({ flags }) => flags.knowSite,
      *run(g: Game): Script {
        g.endDialog();
        yield* onTheWay(g, 'ДОМ.СЕТЬ');
        yield* firewall(g);
      },
    },
    { ...bye, text: 'Никуда. Постоим.', say: false },
  ],
};

/*
 * Runs the bureau: the opening call, the closet with its prisoner, the answering machine, and the
 * scene that sets off the election. Scripts change flags and the inventory, and the drawing code
 * reads those flags, so what is in the closet or on the television follows without being told. The
 * opening sets caseOpen, without which the street door refuses to let the hero out. The closet has
 * to be open before the glove can be taken or the head put away, and putting the head away sets
 * the election flag that the lawn is built around.
 */
import { flat } from '../../kit/cast/figure.ts';
import { gaveltonHead, presHead } from '../../kit/cast/heads.ts';
import { C } from '../../kit/paint/palette.ts';
import { Pen } from '../../kit/paint/pen.ts';
import { rectFill } from '../../kit/paint/tools.ts';
import { office } from '../../kit/places/plans.ts';
import { officeSet } from '../../kit/places/sets.ts';
import type { Drawable, Room, Script } from '../../kit/records.ts';
import { answeringMachine } from '../../kit/stage/answering-machine.ts';
import { reach } from '../../kit/stage/deeds.ts';
import type { Game } from '../../kit/stage/game.ts';
import { lines } from '../../kit/stage/lines.ts';

/**
 * The set gets a function of the game, so the closet door can follow its flag. It is kept in a
 * constant because the room both spreads it and calls its drawBack by name.
 */
const set = officeSet(({ flags }) => ({ closetOpen: Boolean(flags.closetOpen), cheese: 'none' }));

/** The president agrees, and the bureau is asked with what. */
export function* opening(g: Game): Script {
  // The title card stays up for as long as closeup holds it. The bare number yielded next is the
  // waiting time, and the null after it takes the card down before anyone speaks.
  g.closeup = { kind: 'titlecard', t0: g.time, lines: ['CASEWORKS', 'Дело 104', 'OATHBREAK'] };
  yield 4;
  g.closeup = null;
  yield* lines`
    slogan: ПРЕЗИДЕНТ СОГЛАСЕН! КИВНИ РЯДОМ СТОЯЩЕМУ!
    plimb: Дровик, я тебе кивнул! Теперь ты!
    drovik: Я кивал в девяносто шестом. Хва…
    slogan: ХВАТИТ НА ВСЕХ!
    drovik: …тит. Эту трубу повесили вчера. Она договаривает за мной.
  `(g);
  g.sfx('bell');
  yield 0.6;
  // The walking spot comes from the floor plan, spread into x and y, so moving the phone in the
  // plan moves this scene with it. He has to arrive and turn before he reaches, or he would lift
  // the receiver from across the room.
  yield g.walkTo('drovik', ...office.phone.walk);
  g.face('drovik', 'e');
  yield reach(g);
  g.sfx('pickup');
  yield* lines`
    drovik: Бюро.
    chief: Комиссар. Дровик, президент подписал салфетку.
    drovik: Бывает.
    chief: На ней был соус. Теперь соус имеет силу закона. До этого он подписал стол, повара и четверг.
    drovik: Может, он добрый.
    chief: Он кивает. Сорок раз в минуту. Я считал, пока сам не начал. Съездите, посмотрите, что у него вместо шеи.
    drovik: Оплата?
    chief: Попросите у него. Он согласится.
  `(g);
  g.sfx('hangup');
  // From here on the street door works. The flag waits until the receiver is down, because the
  // refusal at the door says that the commissioner is still talking.
  g.flags.caseOpen = true;
  yield* lines`
    plimb: Мы едем к президенту! А что ему подарить? Он всё подписывает! Подарим ручку!
    drovik: Машина внизу. И покорми, пожалуйста, того, кто у нас в шкафу.
    plimb: Вембрика? Ой! Я помнил! Я помнил, что забыл!
  `(g);
}

/** Whoever sits in there has his mouth full of telephone wire. */
const mumbled = (g: Game, text: string) => g.line('closet', text);

export function* feedWembric(g: Game): Script {
  const plimb = g.actor('plimb');
  // He is marked as scripted for the length of the scene and released near its end. Any early
  // return added in between would have to release him too.
  plimb.scripted = true;
  yield g.say('plimb', 'Вембрик! Он же не ел со вчера! И с позавчера тоже, но тогда он не просил!');
  // The hero is moved only if he is left of x 180, where he would crowd the closet. From x 120 he
  // walks to 192, and from 200 he stays where he is.
  if (g.hero.x < 180) yield g.walkTo('drovik', 192, 162);
  yield g.walkTo('plimb', 150, 142, { speed: 1.6 });
  g.face('plimb', 'n');
  g.sfx('door');
  // The closet has to count as open before the next lines, since the prisoner is not drawn while
  // it is shut and would mumble from behind the door.
  g.flags.closetOpen = true;
  // The answer is not used here. The call is made to mark closet104 as seen, which is what
  // useCloset looks at, and doing it inside the scene makes it count no matter who started the
  // scene.
  g.first('closet104');
  yield g.say('plimb', 'Вот пицца! Вчерашняя! Она уже отдохнула!');
  g.sfx('mumble');
  yield mumbled(g, 'Ммм! Мм-мм ммм.');
  yield g.say('plimb', 'Он говорит спасибо! И что стул прекрасный!');
  plimb.scripted = false;
  yield* lines`
    drovik: Потом закрой. Там всё-таки мафия.
    plimb: Там парик, мишка, Вембрик на стуле и моя перчатка! Полный дом!
  `(g);
}

function* useCloset(g: Game): Script {
  // The first use is the feeding scene, which opens the door by itself, so the function returns
  // before the toggle. Without that return the closet would be shut again at once.
  if (!g.seen.closet104) {
    yield* feedWembric(g);
    return;
  }
  yield reach(g, 0.4);
  g.sfx('door');
  // The flag is flipped first, and everything after it reads the new value. From shut, it becomes
  // true, the opening lines are chosen, and they run under the key closet.true. Closing has
  // closet.false, so the two lists are kept apart.
  g.flags.closetOpen = !g.flags.closetOpen;
  yield* g.exec(
    g.flags.closetOpen
      ? ['Открыл. Вембрик щурится. Привык к приличному освещению.', 'Открыл. Ничего не изменилось. Хвалит стул.']
      : ['Закрыл. Изнутри похвалили темноту.', 'Закрыл. Тузы шуршат. Откуда у него тузы?'],
    `closet.${g.flags.closetOpen}`,
  );
}

export function* takeGlove(g: Game): Script {
  // The hot spot disappears once the glove is taken, so this guard is for callers that start the
  // script some other way. It stops a second glove from being given.
  if (g.flags.gloveTaken) {
    yield g.say('drovik', 'Перчатка уже у нас. На гвозде осталась её форма.');
    return;
  }
  yield g.anim('drovik', 'reach', 0.5);
  // The flag takes the glove off its nail and removes its hot spot, while give puts it among the
  // hero's things. The two belong together, or the glove would be in both places or in neither.
  g.flags.gloveTaken = true;
  g.give('glove');
  g.sfx('pickup');
  yield* lines`
    drovik: Перчатка. Один удар, и гипноза как не было. Медицина простая, как табурет.
    plimb: Только бью я! Я бью с любовью!
  `(g);
}

/** The country has no head any more, and that is meant word by word. */
function* putHead(g: Game): Script {
  // The head can be used on the closet or on the prisoner. The prisoner has a spot only while the
  // door is open, so this refusal is met through the closet.
  if (!g.flags.closetOpen) {
    yield g.say('drovik', 'Шкаф закрыт. Главу государства в щель не просовывают.');
    return;
  }
  yield g.anim('drovik', 'reach', 0.5);
  // The head leaves the inventory and the flag shows it in the closet straight away, before the
  // dialogue talks about it. As it is no longer carried, it cannot be used here a second time.
  g.drop('head');
  g.flags.headInCloset = true;
  g.sfx('drop');
  yield* lines`
    drovik: Полежит здесь. Вембрику компания, стране передышка.
    plimb: Они уже играют! Голова опять согласна! На всё, что у неё есть!
  `(g);
  g.sfx('mumble');
  yield mumbled(g, 'Ммм мм ммм?');
  yield g.say('plimb', 'Он спрашивает, чей ход! Её! Всегда её!');
  g.sfx('bell');
  yield 0.5;
  yield* lines`
    chief: Дровик! Включите телевизор! В стране нет главы!
    drovik: Знаю. То есть: как нет?
    chief: Осталось туловище, но оно воздержалось. Объявлены выборы. Сегодня, на лужайке. Кандидат уже есть. Он большой.
  `(g);
  g.sfx('hangup');
  // This is the turning point for the lawn, where the same flag brings out the voters, the cards
  // and the ballot box. It is set after the commissioner has hung up, so the news comes before the
  // change.
  g.flags.election = true;
  yield* lines`
    slogan: ВСЕ НА ВЫБОРЫ! ВЫБОР УЖЕ СДЕЛАН!
    plimb: Поехали! Я никогда не видел, как выбирают! Обычно мне дают то, что осталось!
  `(g);
}

/** Messages of those who did not want to be rung up. */
export const MACHINE = [
  lines`vottle: Это Воттлов. Раньше Воттл. Я отделился. Перезвоните, минута подорожала с начала фразы.`,
  lines`
    lovey: Это Лави. У Пабета новая работа, в большом белом доме. Семья празднует. Торт, шарики. Вас не зовём.
    plimb: А почему нас не зовут?! Мы бы пришли со своими шариками!
  `,
  lines`
    nibbet: Я в отпуске. Нора закрыта. Если капает, это я уже продал.
    drovik: Ниббет в отпуске. Первый раз в жизни. Надо посмотреть, что у нас ещё осталось.
  `,
  lines`
    borrel: Пабет! Это дон Боррель! Говорю громко, потому что я большой! Если казна не сойдётся хоть на ЦЕНТ, не возвращайся!
    drovik: Ошибся номером. Но фразу я запомню.
  `,
];

/**
 * The handler is built once and given to the machine's hot spot as its use. The messages are kept
 * in an exported list of their own, so the texts can be read without running the machine.
 */
export const playMachine = answeringMachine({
  messages: MACHINE,
  none: 'Новых сообщений нет. Старые просят не переслушивать.',
});

/** What is in the closet while it is open. */
function closetPeople({ flags, art, time, speech }: Game): Drawable[] {
  // With the door shut there is nothing to draw, so the prisoner, glove and head all vanish
  // together without a test for each.
  if (!flags.closetOpen) return [];
  // The gag moves only while a line of the closet is on show, and then switches eight times per
  // unit of time. At time 1 the product is 8, which is even and counts as talking; at 1.125 it is
  // 9 and the gag rests.
  const isTalking = speech.some(({ who }) => who === 'closet') && Math.floor(time * 8) % 2 === 0;
  return [
    {
      y: 131,
      // The order of the calls is the order of the layers: the chair back, the man, the wire
      // around him, then the gag over his face. Drawing him later would hide his bonds.
      draw(frame, camX) {
        const pen = new Pen(frame, -camX, 0);
        pen.part(pen.rect(105, 92, 3, 34), C.oak, { b: 2, sh: 0 });
        // The sprite is painted straight onto the frame, so camX is subtracted by hand here, while
        // the pen already carries the shift. The eyes are shut for the first 0.15 of every 4 units
        // of time.
        art.spr(frame, 'wembric', { dir: 's', act: 'sit', blink: time % 4 < 0.15 }, 0.82, 116 - camX, 127);
        // Telephone wire, in a bow.
        for (const y of [98, 102, 106]) pen.part(pen.rect(108, y, 17, 2), C.grey, { ...flat(4), ol: C.grey[1] });
        pen.part(pen.rect(112, 86 + (isTalking ? 1 : 0), 9, 3), C.grey, { ...flat(5), ol: C.grey[2] });
        // The ellipse lies in the middle of the glove's hot spot, which runs from x 124 to 138 and
        // from y 58 to 75. Moving one means moving the other.
        if (!flags.gloveTaken) pen.part(pen.ell(131, 66, 4, 4.4), C.red, { b: 2 });
        if (flags.headInCloset)
          presHead(pen.moved(132, 118).scaled(0, 0, 0.52), 0, 0, { t: time, blink: time % 3 < 0.2 });
      },
    },
  ];
}

export const officeRoom: Room = {
  ...set,
  name: 'Бюро',
  music: 'office',
  // The light switch changes g.fx and not a flag, so the darkness would otherwise last beyond this
  // visit. Setting up the room turns the light back on.
  setup(g) {
    g.fx.dark = false;
  },
  drawBack(frame, g, camX) {
    // This drawBack replaces the one spread in from the set, so the set's own has to be called by
    // hand. It goes first because the television picture and the machine are painted on top of the
    // room.
    set.drawBack(frame, g, camX);
    const { flags, time } = g;
    const pen = new Pen(frame, -camX, 0);
    // The flag records that the set was switched off, so a game in which nobody has touched it
    // starts with the picture running.
    if (!flags.tvOff) {
      rectFill(frame, 176 - camX, 63, 29, 13, C.blue[2]);
      rectFill(frame, 176 - camX, 76, 29, 8, C.blue[1]);
      // The latest stage of the story is tested first. Once someone is elected the election flag
      // may still be set, and with the tests swapped the statue would stay on the air.
      if (flags.elected)
        g.art.spr(frame, 'plimb', { act: 'head', talk: Math.floor(5 * time) % 2 === 0 }, 0.5, 190 - camX, 84);
      else if (flags.election)
        gaveltonHead(pen.moved(190, 80).scaled(0, 0, 0.3), 0, 0, { talk: Math.floor(5 * time) % 2 === 0 });
      else presHead(pen.moved(190, 75).scaled(0, 0, 0.34), 0, 0, { talk: Math.floor(6 * time) % 3 !== 0, t: time });
      // Five small dots run along the top of the picture from x 178 to 202, grey and red by turns.
      // They come after the head, so they lie over whoever is on the screen.
      for (let i = 0; i < 5; i++) pen.dot(178 + 6 * i, 64, 2, 1, i % 2 ? C.red[3] : C.grey[5]);
    }
    // The answering machine, on the shelf beside the recorder.
    pen.part(pen.rect(150, 92, 14, 6), C.grey, { b: 1, ol: C.grey[0] });
    // Until machineDone is set the lamp is bright on odd half units of time: at 0.5 the floor is 1
    // and it is lit, at 1 it is 2 and it is dark. Afterwards the left side is false and it stays
    // dark.
    pen.dot(160, 94, 2, 2, !flags.machineDone && Math.floor(time * 2) % 2 ? C.red[4] : C.red[0]);
  },
  sprites: closetPeople,
  hot: [
    {
      id: 'door',
      ...office.door,
      name: 'На улицу',
      look: [
        'На стекле «Сыск». Кто-то наклеил снизу: «за». Теперь мы сыск «за».',
        'Под дверь подсунули обещание. Неподписанное. Значит, не президент.',
      ],
      talk: 'Тук-тук. Кто там? Избиратель. Никого нет дома.',
      *exit(g: Game): Script {
        // Leaving is refused until the opening has set caseOpen. The return comes before the door
        // sound, so a refusal does not sound like a door that opened.
        if (!g.flags.caseOpen) {
          yield g.say('drovik', 'Комиссар ещё говорит. Невежливо уходить на самом дорогом.');
          return;
        }
        g.sfx('door');
        yield* g.goRoom('street', { x: 300, y: 146, dir: 's' });
      },
      items: {
        head: 'Главу государства нельзя оставлять под дверью. Выбросят с газетами.',
        beacon: 'Маяк на дверь бюро? Клиенты будут прилетать.',
      },
    },
    {
      id: 'lightSwitch',
      ...office.lightSwitch,
      name: 'Выключатель',
      look: 'Вверх свет, вниз тьма. Честная двухпартийная система.',
      talk: 'Ты за кого? Понятно. За электриков.',
      *use(g: Game): Script {
        yield reach(g, 0.3);
        g.sfx('click');
        // The switch is flipped first and the answer is picked from the new state, so the remark
        // about the dark is heard when the light has just gone out.
        g.fx.dark = !g.fx.dark;
        if (g.fx.dark)
          yield g.say('plimb', 'Мишка в шкафу светится! А Вембрик боится темноты! Он держит мишку за лапу!');
        else yield g.say('drovik', 'Свет. Беспорядок на месте, паники нет.');
      },
      items: { serum: 'Лампочка и так говорит правду: убрать бы тут.' },
    },
    {
      id: 'machine',
      rect: [146, 88, 20, 12],
      walk: [156, 142],
      face: 'n',
      name: 'Автоответчик',
      look: ({ flags }: Game) =>
        flags.machineDone
          ? 'Автоответчик. Выговорился и молчит. Пример нам всем.'
          : 'Мигает. Кто-то звонил, пока нас не было. Или пока мы были и не брали.',
      use: playMachine,
      talk: 'После сигнала я вспоминаю, что мне нечего сказать.',
      items: { bug: 'roachvoice: Коллега! Вы тоже на плёнке?', serum: 'Он и так всё передаёт слово в слово.' },
    },
    {
      id: 'glove',
      rect: [124, 58, 14, 17],
      walk: [152, 146],
      face: 'w',
      // The glove has a spot only while it can be seen: the closet open and the glove still on its
      // nail. The same two flags decide whether it is drawn.
      when: ({ flags }) => flags.closetOpen && !flags.gloveTaken,
      name: 'Перчатка напарника',
      look: 'Боксёрская перчатка на гвоздике. Под ней записка: «Для здоровья».',
      use: takeGlove,
      talk: 'Скучаешь по работе? Будет.',
    },
    {
      id: 'prisoner',
      rect: [102, 76, 28, 50],
      walk: [152, 146],
      face: 'w',
      // The prisoner can be reached while the closet is open and not otherwise. His area starts at
      // y 76, just under the glove's, so the two do not compete for a click.
      when: ({ flags }) => flags.closetOpen,
      name: 'Вембрик',
      look: ['Вембрик. Сидит, связан, доволен. Ему наконец дали стул насовсем.', 'Усы у него подстрижены под шкаф.'],
      use: 'Проверил узел. Бантик держит. Мафиози подмигнул.',
      talk: [
        function* (this: Game): Script {
          // These talk scripts get the game as their this value and not as an argument. They have
          // to stay function expressions, because an arrow function would ignore the this it is
          // called with.
          this.sfx('mumble');
          yield mumbled(this, 'Мм мммм ммм!');
          yield this.say('plimb', 'Он говорит, что стул прекрасный!');
        },
        function* (this: Game): Script {
          this.sfx('mumble');
          yield mumbled(this, 'Ммм. Ммм ммм, мм?');
          yield this.say('plimb', 'Он спрашивает, за кого мы! Он за стул!');
        },
      ],
      items: {
        head: putHead,
        gun: 'В связанных не стреляю. Развязывать ради этого лень.',
        weenie: 'closet: Мм-мм! (Он сыт. И напуган.)',
        serum: 'Узнать правду про его рукава? Пусть хоть у кого-то останется тайна.',
      },
    },
    {
      id: 'closet',
      ...office.closet,
      name: 'Шкаф напарника',
      look: ({ flags }: Game) =>
        flags.headInCloset
          ? 'Внутри Вембрик и глава государства. Играют в карты на страну.'
          : [
              'Была пенсия, потом музей, потом детская. Теперь следственный изолятор.',
              'Из щели тянет пиццей и казино.',
            ],
      talk: 'closet: Ммм!',
      use: useCloset,
      items: { head: putHead, gun: 'closet: МММ!', beacon: 'Ракету в шкаф напарника? Там же перчатка.' },
    },
    {
      id: 'shelf',
      ...office.shelf,
      name: 'Полка',
      look: [
        'Закрытых дел три. Для третьего понадобилась папка с ушами.',
        'Фотография с отцом. Он за рулём, море за кадром. Сняли по дороге. Доехали мы уже без него.',
        'Ракушка. Плимб слушает в ней море. Море, говорит, передаёт привет.',
      ],
      use: 'Переставил дело 101 к делу 102. Они поругались, переставил обратно.',
      talk: 'plimb: Ракушка говорит «ш-ш-ш»! Не мешай ей!',
      items: { head: 'На полку? Рядом с отцом? Нет. Он при президентах не сидел.' },
    },
    {
      id: 'tv',
      ...office.tv,
      name: 'Телевизор',
      // The tests run in the same order as those in drawBack: switched off, then elected, then
      // election, then the president. A new stage has to be added in both places, or the text will
      // describe a picture that is not on the screen.
      look: ({ flags }: Game) =>
        flags.tvOff
          ? 'Выключен. В стекле двое усталых кандидатов. Один с ушами.'
          : flags.elected
            ? 'На экране Плимб. На диване Плимб. Рейтинг зашкаливает, чипсов нет.'
            : flags.election
              ? 'Памятник обещает не двигаться с места. Это противоречит тому, что он говорит на ходу.'
              : 'Президент кивает. Я киваю. Плимб кивает. Надо выключить.',
      talk: ({ flags }: Game) => (flags.tvOff ? 'Тихо. Лучшая передача.' : 'slogan: ОСТАВАЙТЕСЬ С НАМИ! ВЫБОРА НЕТ!'),
      *use(g: Game): Script {
        yield reach(g, 0.3);
        // An unset flag counts as on, so the first use switches the television off. The sound and
        // the remark below both read the value after this flip.
        g.flags.tvOff = !g.flags.tvOff;
        g.sfx(g.flags.tvOff ? 'click' : 'tvon');
        yield g.flags.tvOff
          ? g.say('plimb', 'Куда он делся? Я же ещё не докивал!')
          : g.say('drovik', 'Включил. Посмотрим, за что мы сегодня.');
      },
      items: { gun: 'Нет. Он застрахован, а я не досмотрел.', serum: 'На экран капать бесполезно. Пробовали.' },
    },
    {
      id: 'vcr',
      ...office.vcr,
      name: 'Видеомагнитофон',
      look: ['Мигает 12:00. Он за стабильность.', 'Мигает 12:00. Переизбран.'],
      use: 'Внутри кассета «Мишкино зовёт». Зевнул и вернул.',
      talk: 'Двенадцать? Да ну. Опять?',
    },
    {
      id: 'hole',
      ...office.hole,
      name: 'Нора Ниббета',
      look: ['Табличка: «В отпуске. Ваши вещи тоже».', 'Темно. Внутри капает. Он же предупреждал.'],
      use: 'Никого. Просунул руку, нащупал квитанцию: «Рука, одна, аренда».',
      talk: 'Ниббет? Эхо ответило. И выставило счёт.',
      items: {
        head: 'Узковато. Нора строилась под сыр, а не под государство.',
        weenie: 'Подбросить сосиску? Он вернётся и откроет музей.',
        beacon: 'Заманчиво. Но там моя квитанция.',
      },
    },
    {
      id: 'window',
      ...office.window,
      name: 'Окно',
      look: ({ flags }: Game) =>
        flags.rampage
          ? 'Вдалеке, над крышами, идёт голова. Обходит телевышку. Вежливо.'
          : ['На каждом столбе труба. Столбы стесняются.', 'Люди внизу идут и кивают. У голубя нервный тик.'],
      use: 'Открыл. Влетело: «…ЛИКУЮ ДЕРЖАВУ!» Закрыл. Начало осталось на улице.',
      talk: lines`
        drovik: Граждане! Не кивайте!
        passer: Согласны!
      `,
      items: { head: 'Показал голову в окно. Улица обрадовалась. Убрал, пока не проголосовали.' },
    },
    {
      id: 'phone',
      ...office.phone,
      name: 'Телефон',
      // Looking at or using the booth on the lawn sets knowNumber, and the note appears here. The
      // number on it is plain text and is not built from NUMBER as the booth's lines are, so
      // changing that constant leaves this line as it was.
      look: ({ flags }: Game) =>
        flags.knowNumber
          ? 'На бумажке рядом лапой Плимба: 555-04-98. И цветочек.'
          : 'Телефон. Провод короткий: остальное носит Вембрик.',
      talk: 'Алло? Я ещё не снял трубку. Но уже против.',
      // The yield holds the script until his hand is at the phone, so the dial is not heard before
      // it. What is said after that belongs to the conversation named 'phone'.
      *use(g: Game): Script {
        yield reach(g, 0.4);
        g.sfx('dial');
        yield g.talkTo('phone');
      },
      items: {
        bug: 'roachvoice: Наберите кого-нибудь, сэр! Я готов играть плёнку!',
        glove: 'Не бей телефон. Он просто передаёт.',
      },
    },
    {
      id: 'fridge',
      ...office.fridge,
      name: 'Место для холодильника',
      look: ({ flags }: Game) =>
        flags.elected
          ? 'Плимб подписал указ о холодильнике. Указ пришёл. Холодильника в нём нет.'
          : [
              'Холодильника нет. Кандидаты обещают. Двое. Каждый по половине.',
              'Я обвёл место мелом. Как на опознании.',
            ],
      use: 'Открыл воображаемую дверцу. Лампочка не загорелась.',
      talk: 'Дождёмся, брат. Сто четвёртое дело, а мы всё греемся.',
      items: { weenie: 'Этой сосиске холод не нужен. Она сама ледниковая.' },
    },
    {
      id: 'map',
      ...office.map,
      name: 'Карта города',
      // Only rampage is tested, so the text about the lawn stands from the start of the case until
      // the statue walks off, through the election as well.
      look: ({ flags }: Game) =>
        flags.rampage
          ? 'Плимб отметил путь статуи сердечками. Они большие и ведут на шоссе.'
          : 'Красная нитка идёт к лужайке. Булавка в виде головы. Без головы.',
      use: 'Воткнул булавку. Где-то ойкнули.',
      talk: 'Город, ты хоть за себя голосуй.',
    },
    {
      id: 'portrait',
      ...office.portrait,
      name: 'Портрет',
      look: [
        'Директор. Четвёртое дело висит и ни разу не кивнул. Железный человек.',
        'Рядом повесили президента. Тот кивал так, что упал.',
      ],
      use: 'За рамой карамелька и бюллетень. Оба надкушены.',
      talk: 'plimb: Директор сказал, что он вне политики! И над диваном!',
    },
    {
      id: 'cactus',
      ...office.cactus,
      name: 'Кактус',
      look: ['Колючая оппозиция.', 'На выборах получил бы мой голос. И чей-нибудь палец.'],
      use: ['Ай. Свобода слова.', 'Ай. Гласность.'],
      talk: 'Держись, кактус. Я тоже один из всех не киваю.',
      items: { serum: 'Кактус и так честен до крови.', ribbon: 'Приколол. Кактус приколол в ответ.' },
    },
    {
      id: 'desk',
      ...office.desk,
      name: 'Стол',
      look: ['На столе бюллетень. В нём одна строчка и галочка уже стоит.', 'Верхний ящик за, нижний заедает.'],
      use: 'Нашёл скрепку. Любимую. Держится в стороне от блоков.',
      talk: 'Ты хоть круглый был бы. За круглым договариваются.',
      items: { head: 'Поставил голову на стол. Бюро сразу стало похоже на правительство. Убрал.' },
    },
  ],
};

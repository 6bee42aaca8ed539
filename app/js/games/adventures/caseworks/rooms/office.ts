/*
 * Plays the detective's office, from the rat's theft of the telephone to the tape that hypnotises
 * its viewers. The way out is a chain: opening the closet reveals the cheese, shooting it makes a
 * piece with holes available, and trade swaps that piece for the telephone and ends by setting
 * caseOpen, which the street door demands. The television is a second strand, where watchTelly
 * shows the ordinary channels or, with tapeInVcr set, hands over to watchTape. Progress lives in
 * g.flags, and the set, the labels and the visibility of the hotspots are worked out from it.
 */
import { office } from '../../kit/places/plans.ts';
import { officeSet } from '../../kit/places/sets.ts';
import type { Room, Script } from '../../kit/records.ts';
import { reach, round, take } from '../../kit/stage/deeds.ts';
import type { Game } from '../../kit/stage/game.ts';
import { lines, sayAll } from '../../kit/stage/lines.ts';
import { dropBall } from '../cures.ts';

/** The telephone rings, and the first to answer is a rat. */
export function* opening(g: Game): Script {
  // The card stays up exactly as long as the `yield 4` after it. t0 records the starting time, as
  // it does for the television closeups below, and the closeup has to be set back to null by hand.
  g.closeup = { kind: 'titlecard', t0: g.time, lines: ['CASEWORKS', 'Дело 101', 'SHOCKWIRE'] };
  yield 4;
  g.closeup = null;
  g.sfx('bell');
  yield 0.8;
  yield* lines`
    drovik: Плимб. Телефон.
    plimb: Да! Он у нас есть! Я каждый день радуюсь.
  `(g);
  g.sfx('bell');
  yield g.say('drovik', 'Он звонит.');
  // The same spot by the hole serves as start and end of the rat's trip, so he seems to come out
  // of the wall and go back into it. visible and act are set before he walks, in case an earlier
  // state left them otherwise.
  g.place('nibbet', 'office', 211, 130, 'e');
  Object.assign(g.actor('nibbet'), { visible: true, act: '' });
  g.sfx('squeak');
  yield g.walkTo('nibbet', 292, 150, { free: true, speed: 1.4 });
  yield* lines`
    nibbet: Алло. Сыскное бюро.
    nibbet: Нет, детектив не может. Он стоит с открытым ртом.
    nibbet: Что передать? Ага. Преступление. Записал. Нет, карандаш съел.
  `(g);
  // Set while the rat is still standing at the telephone, so that the set loses it before he runs
  // off. The flag also hides the telephone hotspot and changes the texts of the hole.
  g.flags.phoneGone = true;
  g.sfx('hangup');
  yield g.walkTo('nibbet', 211, 130, { free: true, speed: 1.8 });
  // He has to be taken off the stage here, or he would remain standing in front of the hole after
  // the walk.
  g.place('nibbet', 'nowhere');
  yield* lines`
    drovik: Крыса унесла наш телефон.
    plimb: И работу! Она взяла на себя всю работу!
    drovik: В дыру, Плимб. Она унесла её в дыру.
  `(g);
}

/** The rat gives back what it holds, and has nothing else that one would want. */
function* trade(g: Game): Script {
  // phoneBack is not simply the opposite of phoneGone. Both are unset before the opening, then
  // phoneGone alone is true, and after the trade phoneBack alone is. Testing it before the drop
  // means a second piece of cheese is refused and stays with the player.
  if (g.flags.phoneBack) {
    yield g.line('nibbet', 'Ещё кусок? За что? Телефон у вас уже есть. Украду новый, тогда и приходите.');
    return;
  }
  yield reach(g);
  g.drop('swiss');
  yield* lines`
    nibbet: Так. Дырка. Дырка. Сквозная. Свежая работа, ещё тёплая.
    nibbet: Шесть миллиметров?
    drovik: Девять.
    nibbet: Уважаю. Забирайте свой аппарат. Вам, кстати, звонили.
  `(g);
  // The dialogue is closed before the scene goes on, since trade can be reached from the rat
  // himself and the rest plays at the telephone with the rat gone.
  g.endDialog();
  // Both flags change together: phoneBack stops a second trade, and clearing phoneGone puts the
  // telephone back in the set and makes its hotspot appear, before the hero walks over to answer
  // it.
  g.flags.phoneBack = true;
  g.flags.phoneGone = false;
  g.sfx('pickup');
  yield 0.4;
  g.place('nibbet', 'nowhere');
  g.sfx('bell');
  yield g.say('plimb', 'Он вернулся и сразу звонит! Он скучал!');
  // The walk point comes from the floor plan and is spread into x and y, so moving the telephone
  // there moves this scene with it.
  yield g.walkTo('drovik', ...office.phone.walk);
  g.face('drovik', 'e');
  yield reach(g);
  g.sfx('pickup');
  yield* lines`
    drovik: Бюро. Детектив. В этот раз настоящий.
    chief: Это комиссар. Кто у вас сидит на телефоне?
    drovik: Стажёр.
    chief: Толковый. Слушайте. В вашем квартале безобразничают бывшие дети.
    drovik: Насколько бывшие?
    chief: Лет на двадцать. Офри, Зенок и Толлап. Помните телевизор? Шоу «Трое в одном кресле».
    plimb: Я помню! Я смотрел! Я до сих пор не знаю, кто сидел посередине!
    chief: Один малюет на стенах. Второй ходит по лавке кругами. Третий пропал, и это самое подозрительное.
    chief: И все говорят одно и то же. Слово в слово. Про какую-то кассету.
    drovik: Берёмся.
    chief: Я ещё не предложил денег.
    drovik: Вы и не собирались.
  `(g);
  g.sfx('hangup');
  // Set only after the commissioner's call has been played, and this is what lets the door lead to
  // the street. Giving back the telephone alone would not be enough.
  g.flags.caseOpen = true;
  yield* lines`
    plimb: Дело! У нас дело! Можно я скажу «на выход»?
    drovik: Можно.
    plimb: Ой. Я забыл, что хотел сказать.
  `(g);
}

/**
 * Calls the rat to the hole or, if he is already out, speaks to him where he stands. The remark
 * depends on phoneBack, and the conversation proper starts last. Both the rat and the hole use
 * this as their talk script.
 */
function* callRat(g: Game): Script {
  // Only a hidden rat is moved. One who is out already has his place from setup, and moving him
  // would snap him back into the wall.
  if (!g.flags.nibbetOut) {
    g.place('nibbet', 'office', 211, 128, 'w');
    // keepAct goes with the peeking pose so that it lasts through the talk. Nothing in this script
    // undoes it; setup resets both fields when the room is set up again.
    Object.assign(g.actor('nibbet'), { visible: true, act: 'peek', keepAct: true });
  }
  yield g.say('drovik', g.flags.nibbetOut ? 'Ниббет. Есть разговор.' : 'Ниббет. Выходи, надо поговорить.');
  // The two sets of replies have keys of their own, 'ratFree' and 'ratHome', so what he says after
  // the trade is counted apart from what he said before it.
  yield* g.flags.phoneBack
    ? g.exec(
        round(
          'ratFree',
          'nibbet: Телефон я отдал. Остальное не докажете.',
          'nibbet: Телефон отдан, совесть чиста, адвокат в соседней норе. Что ещё?',
        ),
        '',
      )
    : g.exec(
        round(
          'ratHome',
          'nibbet: Увижу сыр, тогда и выйду. Я отсюда чую, что сыра нет.',
          'nibbet: Без сыра не выхожу. Говорите в нору, я записываю.',
        ),
        '',
      );
  // Comes after the remark has been played out, so the greeting and the topics do not overlap.
  yield g.talkTo('nibbet');
}

function* shootCheese(g: Game): Script {
  // The first salvo is the only one; later tries end here without sound or flash.
  if (g.flags.cheeseShot) {
    yield g.say('drovik', 'В нём уже больше дырок, чем сыра. Дальше будет просто воздух.');
    return;
  }
  yield g.anim('drovik', 'shoot', 0.3);
  // Three shots, each with a flash value of 0.35 and a wait of 0.35, so the salvo lasts about 1.05
  // after the opening animation. The wait keeps the shots apart; without it the three would fall
  // together.
  for (let shot = 0; shot < 3; shot++) {
    g.sfx('gun');
    g.fx.flash = 0.35;
    // Set anew for each shot, so the pose holds through the whole salvo even if something clears
    // it during a wait. It is put back to '' once the loop ends.
    g.hero.act = 'shoot';
    yield 0.35;
  }
  g.hero.act = '';
  // Turns the cheese in the set from 'whole' to 'shot' and opens the last branch of the pile's use
  // script, where a piece can be taken. The shooting itself gives no item.
  g.flags.cheeseShot = true;
  yield* lines`
    drovik: Был сыр. Стал швейцарский.
    plimb: Моя пенсия! Она теперь со сквозняком! Мне нравится!
  `(g);
}

/** Once is enough, and the partner has questions. */
function* watchAgain(g: Game): Script {
  // The short repeat for a tape seen before. It changes no flag, so it can be played as often as
  // the player likes, and it uses the same programme and caption box as the first showing.
  g.closeup = { kind: 'tv', prog: 'mesmer', t0: g.time };
  yield* lines`
    flinder: Снова ты! Я же говорил, ты меня любишь.
    plimb: Дровик, он нас узнал! А мы кому звоним про десять тысяч? Ему?
  `(g, belowScreen);
  g.closeup = null;
  g.sfx('click');
  yield g.say('drovik', 'Хватит. Второй раз шляпа не съедет так удачно.');
}

/** Over the wood of the set, so that one sees the programme. */
const belowScreen = { x: 139, y: 197, width: 250 };

/**
 * Three outcomes in order: a cured hero refuses before he even moves, a tape seen before gets the
 * short repeat, and otherwise the full scene runs. The tape stays in the recorder in each case;
 * taking it out is a separate action there.
 */
function* watchTape(g: Game): Script {
  if (g.flags.drovikCured) {
    yield g.say('drovik', 'Нет. Я в этой спирали уже был. С той стороны.');
    return;
  }
  yield reach(g);
  g.sfx('tvon');
  // Tested after the walk and the switch-on sound, because both showings need them. The refusal
  // above comes earlier, as there the set is never turned on.
  if (g.flags.tapeWatched) {
    yield* watchAgain(g);
    return;
  }
  yield g.say('plimb', 'Дровик, на ней написано «не смотреть»! Давай скорее!');
  // Plimb's line comes first so that it is spoken in the room. From here until the closeup is
  // cleared the programme fills the view, and the lines are passed belowScreen to keep them under
  // the picture.
  g.closeup = { kind: 'tv', prog: 'mesmer', t0: g.time };
  yield* lines`
    flinder: Здравствуй, дорогой зритель. Сядь поудобнее. Ты уже сидишь? Молодец.
    flinder: Я Флиндер. Ты меня любишь. Ты просто забыл. Смотри на спираль.
    flinder: Купи кассету. Подари кассету. Перематывать не надо. Перематывать не надо.
    plimb: Она крутится! А если наклонить голову, она крутится боком!
  `(g, belowScreen);
  yield* lines`
    drovik: Я… хочу… купить…
    plimb: Дровик, у тебя шляпа съехала на глаза! Поправить?
    drovik: Не трогай. Это она меня спасла.
    flinder: А кто досмотрел до конца и остался в своём уме, звоните! Приз десять тысяч! Таких не бывает, ха-ха-ха!
  `(g, belowScreen);
  g.closeup = null;
  g.sfx('click');
  // Set at the end, once the whole programme has been shown, so the full scene counts as seen only
  // when it has run to this point.
  g.flags.tapeWatched = true;
  yield* lines`
    drovik: Гипноз. По телевизору. Под видом телевизора.
    plimb: А на меня не подействовало!
    drovik: Ему не за что было зацепиться.
    plimb: Спасибо! И там был телефон! Десять тысяч, если ты в своём уме!
    drovik: Телефон у нас есть. С умом что-нибудь придумаем.
  `(g);
}

/**
 * The order is the order of broadcast. `as const` turns the names into the key type of the
 * remarks, so a channel added here without an entry there does not compile.
 */
const channels = ['news', 'ofrey', 'zenock', 'tollup', 'flinder'] as const;
/**
 * Each string carries its speaker before the colon, as in the `lines` blocks. A programme may have
 * one remark or several; sayAll is given the whole list.
 */
const remarks: Readonly<Record<(typeof channels)[number], readonly string[]>> = {
  news: ['anchor: Бывшие дети замечены в городе. Родителям просьба не волноваться, родители уже пенсионеры.'],
  ofrey: [
    'ofrey: Мама, я нарисовал маму! На маме!',
    'drovik: За этим стоял смех двухсот человек. Я их искал. Их двое.',
  ],
  zenock: [
    'zenock: Я положил кота в корзину. Кот был не наш. Корзина тоже!',
    'plimb: Вот почему я не выхожу из дома без корзины!',
  ],
  tollup: [
    'tollup: Я не Толлап! Я почтальон! И бабушка! И снова почтальон!',
    'drovik: Запомним. Этот умеет быть кем угодно, кроме себя.',
  ],
  flinder: ['anchor: Флиндер, ведущий. Последний эфир в 1981 году. С тех пор рейтинг не измеряли: жалко прибор.'],
};

/**
 * Chooses between the tape and the regular broadcast. The television calls it directly, and the
 * recorder calls it right after swallowing the tape.
 */
function* watchTelly(g: Game): Script {
  if (g.flags.tapeInVcr) {
    yield* watchTape(g);
    return;
  }
  // The count has to be at least 1 here, since 0 would give index -1 and no channel. Count 1 shows
  // 'news' at index 0, count 5 shows 'flinder' at 4, and count 6 comes round to 'news'. The tape
  // returns earlier, so watching it does not move the channel on.
  const prog = channels[(g.count('telly') - 1) % channels.length]!;
  yield reach(g, 0.3);
  g.sfx('tvon');
  g.closeup = { kind: 'tv', prog, t0: g.time };
  yield 0.8;
  // The closeup must stay up until the last remark is over, so the clearing follows this `yield*`
  // and is not started alongside it.
  yield* sayAll(g, remarks[prog], belowScreen);
  g.closeup = null;
  g.sfx('click');
}

export const officeRoom: Room = {
  ...officeSet(({ flags }) => ({
    closetOpen: Boolean(flags.closetOpen),
    cheese: flags.cheeseShot ? 'shot' : 'whole',
    hanger: !flags.hangerTaken,
    phone: !flags.phoneGone,
    tape: Boolean(flags.tapeInVcr),
  })),
  name: 'Бюро',
  music: 'office',
  setup(g) {
    const nibbet = g.actor('nibbet');
    // Undoes a pose left over from peeking out of the hole, before his place is decided. Without
    // it a rat who now stands in the room could still be held in 'peek' by keepAct.
    Object.assign(nibbet, { act: '', keepAct: false, scale: null });
    if (g.flags.nibbetOut) g.place('nibbet', 'office', 218, 146, 'w');
    else if (nibbet.room === 'office') g.place('nibbet', 'nowhere');
  },
  actors: {
    nibbet: {
      name: 'Ниббет',
      look: ['Крыса. Живёт в стене, за стену не платит.', 'У него там, говорят, две комнаты и кабинет. У нас одна.'],
      use: 'Он укусит. Потом пришлёт счёт за укус.',
      talk: callRat,
      items: { swiss: trade },
    },
  },
  hot: [
    {
      id: 'door',
      ...office.door,
      name: 'На улицу',
      look: [
        'С той стороны на ней написано «Сыск». С этой «ксыС».',
        lines`
          drovik: На ручке свежие следы. Мужчина. Спешил. Завтракал жирным.
          plimb: Это я утром закрывал!
          drovik: Значит, ещё и подозрительный.
        `,
      ],
      talk: 'Войдите. Нет. Показалось.',
      *exit(g: Game): Script {
        // The way out stays shut until trade has run to its end. Plimb's hint about cheese is
        // added only while the telephone is still missing, as afterwards it would point to
        // something already done.
        if (!g.flags.caseOpen) {
          yield g.say('drovik', 'Я не оставлю контору на крысу, у которой телефон.');
          if (!g.flags.phoneBack) yield g.say('plimb', 'А может, ему сыра? Мне сыр всегда помогает!');
          return;
        }
        g.sfx('door');
        yield* g.goRoom('street', { x: 300, y: 146, dir: 's' });
      },
      items: {
        gun: 'Дверь не заперта. Стрелять в незапертое неспортивно.',
        plimb: lines`
          plimb: Я дверь! Я дверь! Стучи!
          drovik: Тук-тук.
          plimb: Никого нет дома.
        `,
        hanger: 'Эту дверь я умею открывать и без проволоки. Лет пять уже.',
      },
    },
    {
      id: 'lightSwitch',
      ...office.lightSwitch,
      name: 'Выключатель',
      look: 'Вверх светло. Вниз дёшево.',
      talk: 'plimb: Скажи ему, чтобы ночью не щёлкал! А он говорит, что это я! Это не я! Иногда это я.',
      *use(g: Game): Script {
        yield reach(g, 0.3);
        g.sfx('click');
        // Flipped before it is tested, so the reply fits the new state: the first use from light
        // makes it dark and plays the exchange, the next brings back the light and the single
        // line.
        g.fx.dark = !g.fx.dark;
        if (g.fx.dark)
          yield* lines`
            drovik: Жутковато.
            plimb: Давай так и оставим! Будем пугать клиентов!
            drovik: У нас нет клиентов.
            plimb: Значит, уже работает!
          `(g);
        else yield g.say('drovik', 'Нет. При свете хоть видно, чего у нас нет.');
      },
      items: { gun: 'Так выключают свет навсегда. И не только свет.' },
    },
    {
      id: 'hanger',
      ...office.hanger,
      // Name, description, use and the picture in the set all hang on hangerTaken, so one
      // assignment turns the hanger into a bare hook everywhere. The hotspot itself stays.
      name: ({ flags }) => (flags.hangerTaken ? 'Крючок' : 'Вешалка'),
      look: ({ flags }: Game) =>
        flags.hangerTaken
          ? 'Крючок без вешалки. Философия начинается с таких вещей.'
          : 'Проволочная вешалка из химчистки. Костюм, который на ней висел, мне так и не вернули.',
      talk: 'plimb: Она спросила, когда вернётся костюм! Я соврал, что скоро. Дровик, я соврал вешалке.',
      *use(g: Game): Script {
        if (g.flags.hangerTaken) yield g.say('drovik', 'Крючок пусть останется. На нём держится стена.');
        else {
          yield reach(g);
          // The flag and the item change in the same step, with no wait between them, so the
          // hanger is never both on the wall and in the pocket, and the branch above prevents a
          // second one.
          g.flags.hangerTaken = true;
          g.give('hanger');
          g.sfx('pickup');
          yield g.say('drovik', 'Проволока. Ею открывают чужие машины. И свою, если ключи внутри.');
        }
      },
    },
    {
      id: 'cheesePile',
      ...office.cheesePile,
      name: 'Гора сыра',
      // The pile can be reached only while the closet is open; closing the door takes it away
      // again, whether it has been shot or not.
      when: ({ flags }) => flags.closetOpen,
      look: ({ flags }: Game) =>
        flags.cheeseShot
          ? 'Три пули, сорок дырок. Сыр был настроен сотрудничать.'
          : 'Сыр. Цельный. Ни одной дырки, я проверил.',
      talk: lines`
        drovik: Я разговариваю с сыром.
        plimb: Он хорошо слушает! Я ему всё рассказываю!
      `,
      // Three stages: whole cheese only earns a hint, shot cheese yields a piece, and a player who
      // still has a piece gets no second one. As the test is for the item and not a flag, a piece
      // that has left the pocket can be replaced.
      *use(g: Game): Script {
        if (!g.flags.cheeseShot)
          yield g.say('drovik', 'Ниббет требует с дырками. В этом дырок нет. Ни одной. Это поправимо.');
        else if (g.has('swiss')) yield g.say('drovik', 'Одного куска хватит. Это всё-таки чья-то пенсия.');
        else yield* take('swiss', 'Кусок с дырками. Пахнет порохом и Альпами.')(g);
      },
      items: {
        gun: shootCheese,
        hanger: 'Проткнуть проволокой? Дырки выйдут бюрократические. Ниббет заметит.',
        plimb: lines`
          plimb: Я могу прогрызть! Но тогда сыра не будет. Будут только дырки!
          drovik: Останься.
        `,
      },
    },
    {
      id: 'closet',
      ...office.closet,
      name: 'Шкаф напарника',
      look: ({ flags }: Game) =>
        flags.closetOpen
          ? 'Одежды в нём нет. Плимб одевается в шерсть.'
          : 'Закрыт. Изнутри пахнет уверенностью в завтрашнем дне.',
      talk: lines`
        drovik: Кто там?
        plimb: Я здесь, Дровик! Я рядом с тобой!
        drovik: Тем тревожнее.
      `,
      *use(g: Game): Script {
        yield reach(g, 0.4);
        g.sfx('door');
        // Toggled first, so the tests below see the new state. Each remark asks for its own
        // first-time mark only in the matching state: opening never uses up 'cheeseShut', nor
        // closing 'cheeseSeen'. Once a mark is used, the door simply moves without comment.
        g.flags.closetOpen = !g.flags.closetOpen;
        if (g.flags.closetOpen && g.first('cheeseSeen'))
          yield* lines`
            drovik: Тут сыр. Тут только сыр. До потолка.
            plimb: Это мои сбережения! В банке сказали, что проценты будут плесенью!
          `(g);
        else if (!g.flags.closetOpen && g.first('cheeseShut')) yield g.say('drovik', 'Закрыл. Пенсия любит темноту.');
      },
      items: {
        gun: 'Шкаф ни при чём. Он только хранит.',
        swiss: 'Положить обратно? Я только начал доверять своему карману.',
      },
    },
    {
      id: 'shelf',
      ...office.shelf,
      name: 'Полка',
      look: [
        'Закрытые дела. Папка одна. В ней бутерброд.',
        'Справочник «Как найти человека». Сам справочник я искал неделю.',
        'Кубок «За участие». Мы в нём не участвовали. Мы его нашли.',
      ],
      use: lines`
        plimb: Осторожно! Если снять верхнюю книгу, открывается тайный ход!
        drovik: Куда?
        plimb: Туда, где была книга!
      `,
      talk: 'Здесь стоял мой диплом. Потом понадобилось что-нибудь ровное под сковородку.',
      items: { gun: 'Прострелить папку с бутербродом? Это улика. И обед.' },
    },
    {
      id: 'tv',
      ...office.tv,
      name: 'Телевизор',
      // Tells the player beforehand which of the two paths in watchTelly the next use will take.
      look: ({ flags }: Game) =>
        flags.tapeInVcr
          ? 'Кассета внутри. Осталось включить и пожалеть.'
          : 'Показывает пять программ. Четыре с половиной, если не бить.',
      use: watchTelly,
      talk: 'Спорить с телевизором? До этого ещё лет десять.',
      items: {
        gun: lines`
          plimb: Не надо! Там внутри люди!
          drovik: Вот поэтому и тянет.
        `,
        tape: 'Кассета вставляется ниже. В телевизор её можно только забросить.',
        glove: 'По телевизору бьют ладонью. Сверху. Есть этикет.',
      },
    },
    {
      id: 'vcr',
      ...office.vcr,
      name: 'Видеомагнитофон',
      look: ({ flags }: Game) =>
        flags.tapeInVcr ? 'Проглотил кассету и доволен.' : 'Мигает 12:00. По-своему он всегда прав два раза в сутки.',
      talk: 'plimb: Он говорит «двенадцать»! Я спросил, чего двенадцать, а он мигает! Волнуется!',
      *use(g: Game): Script {
        // An empty recorder ends the script before the hero moves, so no tape can be given that
        // was not inside.
        if (!g.flags.tapeInVcr) {
          yield g.say('drovik', 'Кассеты нет. Пусть мигает, ему так веселее.');
          return;
        }
        yield reach(g);
        g.sfx('vcr');
        // The tape is in the recorder or in the pocket, not in both. This swap and the reverse one
        // in the tape item below each change the flag and the item together, and a change to one
        // needs the same change in the other.
        g.flags.tapeInVcr = false;
        g.give('tape');
        yield g.say('drovik', 'Вынул. Тёплая. Как будто её кто-то высиживал.');
      },
      items: {
        *tape(g: Game): Script {
          yield reach(g);
          g.sfx('vcr');
          g.drop('tape');
          // Has to be set before watchTelly is called, because that is what it tests. With the
          // flag still false the hero would put the tape in and then see an ordinary channel.
          g.flags.tapeInVcr = true;
          yield g.say('drovik', 'Вошла как домой. Теперь телевизор.');
          yield* watchTelly(g);
        },
        swiss: lines`
          plimb: Дырки круглые! Он их прочитает!
          drovik: Он их зажуёт. Как ту свадьбу.
        `,
        hanger: 'Проволокой в розеточный прибор. Так уходят стажёры.',
      },
    },
    {
      id: 'hole',
      ...office.hole,
      name: 'Нора',
      look: ({ flags }: Game) =>
        flags.phoneGone
          ? 'Туда уехал наш телефон. Провод ещё торчит.'
          : 'Нора Ниббета. У порога коврик. На коврике написано «Вытирайте совесть».',
      talk: callRat,
      use: [
        'Рука не пролезет. А пролезет, так вернётся без часов.',
        ({ flags }: Game) =>
          flags.nibbetOut ? 'Хозяин снаружи, а внутри всё равно кто-то шуршит.' : 'nibbet: Занято!',
      ],
      items: {
        // Offering cheese to the hole brings the rat out and then joins the same trade as offering
        // it to him. After the trade he is not placed again: trade answers with its refusal, and
        // the cheese is kept.
        *swiss(g: Game): Script {
          if (!g.flags.phoneBack) {
            g.place('nibbet', 'office', 211, 128, 'w');
            Object.assign(g.actor('nibbet'), { visible: true, act: 'peek', keepAct: true });
            yield g.say('nibbet', 'Чую. Чую! Порох, молоко, раскаяние. Несите ближе.');
          }
          yield* trade(g);
        },
        // The hole answers according to whether the telephone is inside, so the threat about
        // holding it in front of himself is heard only between the theft and the trade.
        gun: ({ flags }: Game) =>
          flags.phoneGone
            ? 'nibbet: Я бы не советовал. Телефон сейчас держу перед собой.'
            : 'nibbet: Стреляйте. Стена ваша, ремонт тоже.',
        tape: lines`
          nibbet: Кино? В темноте? С детективом? Обойдусь.
        `,
        plimb: lines`
          plimb: Я застрял!
          drovik: Ты ещё не начал.
          plimb: Я заранее!
        `,
        hanger: lines`
          nibbet: Вешалка! Наконец-то. Давайте сюда, и плащ тоже.
          drovik: Передумал.
        `,
      },
    },
    {
      id: 'window',
      ...office.window,
      name: 'Окно',
      // The pointer to a target below shows only while it is of use: after graffitiRuined is set
      // and until ofreyCured is. The ball item here leads to dropBall.
      look: ({ flags }: Game) =>
        flags.graffitiRuined && !flags.ofreyCured
          ? 'Прямо под окном Офри. Ровно под окном. Макушка как мишень.'
          : 'Из этого окна я знаю всех соседей в лицо, а они меня по локтям.',
      use: 'Открыл. Закрыл. Проветрено.',
      talk: lines`
        drovik: Эй, внизу!
        passer: Сам внизу!
      `,
      items: {
        ball: dropBall,
        gun: 'С этого подоконника я однажды полночи ждал вора. Он всё это время ждал на лестнице, пока я уйду.',
        plimb: lines`
          plimb: Давай! Я умею падать!
          drovik: Это единственное, что ты умеешь лучше меня. Но нет.
        `,
        cash: 'Бросить деньги в окно? Так поступают только налогоплательщики.',
      },
    },
    {
      id: 'phone',
      ...office.phone,
      name: 'Телефон',
      // Follows phoneGone, like the picture in the set, so an absent telephone can be neither seen
      // nor clicked. It returns in the middle of trade, when that flag is cleared.
      when: ({ flags }) => !flags.phoneGone,
      look: 'Чёрный, тяжёлый, с надкушенным проводом. Надкушено бережно: хотели вернуть.',
      talk: lines`
        drovik: Алло? Ах да, трубка.
      `,
      *use(g: Game): Script {
        yield reach(g, 0.4);
        g.sfx('dial');
        // The telephone is spoken to under its own name, like a character, so dialling opens a
        // conversation in the same way callRat does with the rat.
        yield g.talkTo('phone');
      },
      items: { gun: 'Угрожать телефону. Так мы и потеряли прошлый.' },
    },
    {
      id: 'fridge',
      ...office.fridge,
      name: 'Место для холодильника',
      look: ['Здесь будет холодильник. Когда-нибудь. Место уже холодное.', 'Мы обвели его мелом. Как жертву.'],
      use: lines`
        plimb: Закрой, выстудишь!
        drovik: Там ничего нет.
        plimb: Потому и выстудишь!
      `,
      talk: lines`
        plimb: Ж-ж-ж-ж.
        drovik: Перестань.
        plimb: Я хотел, чтобы тебе было как у людей.
      `,
      items: { swiss: 'Положил бы. Упадёт на пол.', cheese: 'Сначала дело, потом холодильник, потом сыр.' },
    },
    {
      id: 'map',
      ...office.map,
      name: 'Карта квартала',
      look: [
        'Красная нить ведёт от бюро к бюро. Это был длинный день.',
        'Крестиком отмечено место преступления. Кружочком место обеда. Они близко.',
      ],
      use: 'Если потянуть нить, отвалится стена. Уже проверяли.',
      talk: 'plimb: Я нашёл на карте нас! Мы маленькие и коричневые! А. Это шоколад. Был.',
      items: {
        gun: 'plimb: Стрельни в меня на карте! Я хочу, чтобы там была дырка и было видно, где я!',
        ball: 'Район таких размеров шара не выдержит.',
      },
    },
    {
      id: 'portrait',
      ...office.portrait,
      name: 'Портрет',
      look: [
        'Никто не знает, кто это. Рама продавалась вместе с ним.',
        'Плимб зовёт его «директор». Директор не возражает.',
      ],
      use: lines`
        plimb: Не поворачивай его ко мне. Он знает, что я сделал с бутербродом.
        drovik: Что ты сделал с бутербродом?
        plimb: Ничего! Он сам!
      `,
      talk: lines`
        drovik: Шеф, разрешите идти?
        plimb: Он моргнул! Значит, можно!
      `,
      items: { gun: 'Он и так висит.', glove: 'Бить портрет начальства. Мечта, но чужая.' },
    },
    {
      id: 'cactus',
      ...office.cactus,
      name: 'Кактус',
      look: ['Единственный сотрудник, который работает без воды.', 'На горшке написано «Полить». Дата прошлогодняя.'],
      use: ['Ай.', 'Ай. Да. Он всё ещё колется.', 'Я детектив. Я должен был убедиться в третий раз. Ай.'],
      talk: 'Я про тебя помню. Каждый раз, когда иду мимо крана без стакана.',
      items: {
        swiss: 'plimb: Закуска на палочке! Дровик, зови гостей! Ой. Ты же никого не знаешь.',
        plimb: 'plimb: Обниматься! Ай! Всё равно обниматься! Ай!',
      },
    },
    {
      id: 'desk',
      ...office.desk,
      name: 'Стол',
      look: [
        'Мой стол. Вот тут следы локтей. Вот тут следы напряжённой мысли. Нет, это кофе.',
        'В нижнем ящике лежит верхний. Он выпал.',
      ],
      use: 'В ящике девять скрепок. Восемь обычных и одна, с которой мне хорошо думается.',
      talk: lines`
        drovik: За этим столом сидел мой первый начальник. Он говорил: «Преступник всегда возвращается».
        drovik: Потом вышел за спичками.
        plimb: И вернулся?
        drovik: Нет. Честнейший был человек.
      `,
      items: {
        gun: 'Положить его на стол? Так делают, когда уходят насовсем. Нет, мне ещё за свет платить.',
        form: 'Заполнять за столом? Там написано «в здравом уме не заполнять».',
      },
    },
  ],
};

import type { TextPair } from '#shell/texts.ts';

export type Occasion =
  | 'start'
  | 'kill'
  | 'death'
  | 'friendDies'
  | 'towerLost'
  | 'towerWon'
  | 'push'
  | 'boss'
  | 'idle'
  | 'reply'
  | 'answer'
  | 'hooked'
  | 'behind'
  | 'ahead';
export type Manner = 'captain' | 'thinker' | 'child' | 'clerk' | 'sorry';
export const manners: readonly Manner[] = ['captain', 'thinker', 'child', 'clerk', 'sorry'];

type Lines = readonly TextPair[];

/** Five ways to be of the same opinion: it was somebody else. */
export const CHAT: Readonly<Record<Manner, Readonly<Record<Occasion, Lines>>>> = {
  // Commands everybody, and comes two minutes late himself.
  captain: {
    start: [
      [
        'План простой: все слушают меня. Я буду через две минуты.',
        'The plan is simple: everybody listens to me. I shall be there in two minutes.',
      ],
      ['Я на средней. Кто тоже на средней, тот на верхней.', 'I am mid. Whoever else is mid is top.'],
    ],
    kill: [
      ['Видели? Записывайте.', 'Did you see that? Take notes.'],
      ['Это был план «Б». План «А» ещё лучше.', 'That was plan B. Plan A is even better.'],
      ['Так и задумано. Почти весь он.', 'All according to plan. Most of it.'],
    ],
    death: [
      [
        'Я проверял, сработает ли. Не сработало. Теперь мы знаем.',
        'I was testing whether it works. It does not. Now we know.',
      ],
      [
        'Где все? Я же сказал: все сюда. Я сказал это про себя.',
        'Where is everybody? I said "everybody here". I said it to myself.',
      ],
      ['Отступаю. В фонтан. Через небо.', 'Falling back. To the fountain. By air.'],
    ],
    friendDies: [
      ['Пятый, ну кто так ходит.', 'Number five, who walks like that.'],
      ['Я не убежал, я привёл помощь. Она идёт.', 'I did not run, I fetched help. It is on its way.'],
      ['Держись! Всё. Уже не надо.', 'Hold on! Right. No need any more.'],
    ],
    towerLost: [
      ['Башня была старая. Я давно хотел новую.', 'It was an old tower. I had been meaning to replace it.'],
      ['Кто охранял? Я спрашиваю, потому что не я.', 'Who was on guard? I ask because it was not me.'],
    ],
    towerWon: [
      ['Башня наша. То есть теперь ничья.', 'The tower is ours. That is, nobody’s now.'],
      [
        'Вот что бывает, когда слушают командира. Хотя бы случайно.',
        'That is what comes of obeying the captain. Even by accident.',
      ],
    ],
    push: [
      ['Все вместе! На счёт три. Два. Где Прапор?', 'All together! On three. Two. Where is everybody?'],
      ['Пошли ломать. Я сзади, чтобы всех видеть.', 'Off to break things. I go last, so as to see you all.'],
      ['Сбор у крипов. Опоздавшие приходят вовремя.', 'Meet at the creeps. Latecomers arrive on time.'],
    ],
    boss: [['Идём к Гротаку. Ведите себя прилично: он дома.', 'We are off to see Grothak. Behave: he is at home.']],
    idle: [
      ['Пинг сто двадцать, а характер ещё больше.', 'My ping is a hundred and twenty, my temper more.'],
      ['Никому не ходить в лес. Я там.', 'Nobody go into the forest. I am in it.'],
      ['Смотрите на карту. Я вот смотрю. Красивая.', 'Watch the map. I am. It is lovely.'],
      ['Моя дорога держится. Дорога лежит, куда ей деться.', 'My lane holds. It lies there, where would it go.'],
      ['Кто взял мой лес?', 'Who took my forest?'],
    ],
    reply: [
      ['Отставить разговоры. Говорю я.', 'No talking. I am talking.'],
      ['Разберём после партии. У меня записано, кто.', 'We shall discuss it afterwards. I wrote down who.'],
    ],
    answer: [
      [
        'Принято. Сделаем наоборот, чтобы враг не догадался.',
        'Copied. We shall do the opposite, so that the enemy does not guess.',
      ],
      ['Согласен, командир тут я, но согласен.', 'Agreed. I am the captain here, but agreed.'],
    ],
    hooked: [['Я сам к нему подошёл! Очень быстро.', 'I went to him myself! Very quickly.']],
    behind: [['Мы не проигрываем, мы заманиваем.', 'We are not losing, we are luring them.']],
    ahead: [['Ведём. Теперь главное, чтобы никто ничего не придумал.', 'We lead. Now let nobody have any ideas.']],
  },
  // Likes the forest more than the war.
  thinker: {
    start: [
      ['Красиво стоим. Жаль, сейчас побежим.', 'How nicely we stand. A pity that we shall run in a moment.'],
      ['А если никто не пойдёт? Просто спрашиваю.', 'What if nobody goes? I am only asking.'],
    ],
    kill: [
      ['Он был неплохой. Мы просто не успели поговорить.', 'He was not bad. We just never got to talk.'],
      ['Странно: я победил, а лес не заметил.', 'Strange: I won, and the forest did not notice.'],
      ['Теперь у него есть сорок секунд подумать.', 'Now he has forty seconds to think.'],
    ],
    death: [
      ['Отсюда всё видно. Надо было начать с этого.', 'One sees everything from here. I should have begun with this.'],
      ['Я смотрел на бабочку. Это была вещь.', 'I was looking at a butterfly. It was an item.'],
      ['Мы все идём по дороге. Просто у меня она короче.', 'We all walk a road. Mine is merely shorter.'],
    ],
    friendDies: [
      ['Он ушёл, а крипы идут. Удивительный порядок.', 'He is gone, and the creeps march on. A remarkable order.'],
      ['Я хотел помочь, но задумался кому.', 'I wanted to help, but began to wonder whom.'],
      ['Тише. Слышите? Это он уже покупает ботинки.', 'Hush. Do you hear? He is buying boots already.'],
    ],
    towerLost: [
      ['Башня упала. Зато видно закат.', 'The tower is down. Now one can see the sunset.'],
      ['Камень вернулся к камням.', 'Stone has returned to stone.'],
    ],
    towerWon: [
      ['Мы сломали чей-то труд. Ещё две осталось.', 'We broke somebody’s work. Two more to go.'],
      ['Она стояла и никому не мешала. Кроме нас.', 'It stood there and bothered nobody. Except us.'],
    ],
    push: [
      ['Идём вместе. Одиночество подождёт у фонтана.', 'We go together. Solitude can wait at the fountain.'],
      [
        'Если долго идти по дороге, придёшь к чужому древу.',
        'Follow a road long enough and you reach somebody’s tree.',
      ],
    ],
    boss: [
      ['Гротак один, нас пятеро. Кому из нас грустнее?', 'Grothak is alone, we are five. Which of us is sadder?'],
      ['У него шарф. Кто-то его любит.', 'He wears a scarf. Somebody loves him.'],
    ],
    idle: [
      [
        'Пень на северной поляне со мной не согласен. Вернусь, доспорим.',
        'The stump in the northern glade disagrees with me. I shall go back and finish the argument.',
      ],
      [
        'В лесу триста деревьев. Я с каждым здороваюсь, потому и опаздываю.',
        'There are three hundred trees. I greet each, hence the delay.',
      ],
      ['Крип номер три сегодня какой-то другой.', 'Creep number three is different today.'],
      [
        'Слышите, как растёт дерево? Вот и я нет. Но оно старается.',
        'Do you hear the tree grow? Neither do I. But it is trying.',
      ],
      [
        'Если враг спрятался за деревом, а дерева нет, враг ли он?',
        'If an enemy hides behind a tree and there is no tree, is he an enemy?',
      ],
    ],
    reply: [
      ['Виноватых нет. Есть пятый.', 'Nobody is to blame. There is the fifth.'],
      ['Каждый прав. Поэтому мы и здесь.', 'Everyone is right. That is how we got here.'],
    ],
    answer: [
      ['Хороший вопрос, даже если это было не он.', 'A good question, even if it was not one.'],
      ['Я прочёл. Буду думать до следующей башни.', 'I have read it. I shall think until the next tower.'],
    ],
    hooked: [
      [
        'Меня позвали. Так убедительно меня ещё не звали.',
        'Somebody called me. I have never been called so convincingly.',
      ],
    ],
    behind: [
      ['Проигрывать тоже надо уметь. Я учусь быстрее всех.', 'Losing is an art as well. I am the fastest learner.'],
    ],
    ahead: [['Побеждаем. Почему тогда хочется извиниться?', 'We are winning. Why then do I feel like apologising?']],
  },
  // Plays until supper.
  child: {
    start: [
      ['мама сказала до ужина!! давайте быстро победим', 'mum said until supper!! lets win quick'],
      ['а можно я ослика возьму. ну пожалуйста', 'can i have the donkey. pleeease'],
    ],
    kill: [
      ['МАМ Я ПОБЕДИЛ ДЯДЮ', 'MUM I BEAT A GROWNUP'],
      ['это я!!! это всё я нажал!', 'that was me!!! i pressed all of it!'],
      ['он упал смешно. давай ещё', 'he fell funny. again'],
    ],
    death: [
      ['это не считается я ел котлету', 'doesnt count i was eating'],
      ['брат толкнул!!', 'my brother pushed me!!'],
      ['я притворяюсь', 'im pretending'],
    ],
    friendDies: [
      ['а он вернётся? а когда? а сейчас?', 'is he coming back? when? now?'],
      ['я видел всё из куста', 'i saw everything from a bush'],
      ['ха. ой. то есть жалко', 'ha. oops. i mean poor him'],
    ],
    towerLost: [
      ['можно её склеить?', 'can we glue it?'],
      ['я её не трогал она сама', 'i didnt touch it it fell by itself'],
    ],
    towerWon: [
      ['БАБАХ', 'KABOOM'],
      ['а можно камешек на память', 'can i keep a little stone'],
    ],
    push: [
      ['ура все идут гулять', 'yay everyone is going for a walk'],
      ['чур я первый! нет, второй. нет, пятый', 'me first! no second. no fifth'],
    ],
    boss: [['он большой?? а я на стул встану', 'is he big?? ill stand on a chair']],
    idle: [
      ['мама спрашивает, вы все шапки надели?', 'mum asks if you are all wearing hats'],
      ['я назвал крипа Толик. не бейте Толика', 'i named a creep tony. dont hit tony'],
      ['а что делает кнопка S. а почему я стою', 'what does S do. why am i standing'],
      ['у меня нос чешется, побудьте за меня', 'my nose itches, be me for a bit'],
      ['кабан меня лизнул!! нет. укусил', 'the boar licked me!! no. bit me'],
    ],
    reply: [
      ['не ругайтесь а то мама выключит', 'dont fight or mum will switch it off'],
      ['а я скажу учительнице', 'im telling teacher'],
    ],
    answer: [
      ['хорошо!! а что это значит', 'ok!! what does it mean'],
      ['я прочитал по слогам, я согласен', 'i sounded it out, i agree'],
    ],
    hooked: [['ААА меня везут!! можно ещё?', 'AAA im flying!! can we do it again?']],
    behind: [['а давайте все сначала и я буду за них', 'lets start over and im on their side']],
    ahead: [['мы самые сильные и ещё пирог остался', 'we are the strongest and there is pie left']],
  },
  // Counts everything, above all what others cost.
  clerk: {
    start: [
      ['На руках 625 золотых. Чеки сохраняйте.', 'We hold 625 gold each. Keep your receipts.'],
      ['Прошу распределить дороги согласно списку. Списка нет.', 'Please take lanes as listed. There is no list.'],
    ],
    kill: [
      ['Оприходовано. Один герой, б/у.', 'Entered in the books. One hero, used.'],
      ['Плюс сто восемьдесят. Минус нервы.', 'Plus one hundred and eighty. Minus nerves.'],
      ['Враг списан. Подпись, число.', 'Enemy written off. Signature, date.'],
    ],
    death: [
      ['Потеряно двенадцать процентов. Это больше, чем я стою.', 'Twelve per cent lost. That is more than I am worth.'],
      ['Прошу считать меня расходом.', 'Kindly regard me as an expense.'],
      ['По смете я должен был выжить.', 'According to the estimate I should have lived.'],
    ],
    friendDies: [
      ['Итого по смертям лидируем. Поздравляю отдел.', 'In total deaths we lead. Congratulations to the department.'],
      ['Он должен мне пятьдесят золотых. Был.', 'He owes me fifty gold. Owed.'],
      ['Шёл один, вернулся ноль. Сходится.', 'One went, zero came back. It adds up.'],
    ],
    towerLost: [
      ['Минус одна постройка. Амортизацию не начисляли.', 'One building less. No depreciation had been booked.'],
      ['Ставлю на баланс одну кучу камней.', 'I enter one heap of stones as an asset.'],
    ],
    towerWon: [
      ['Премия всем пятерым. Пятому — с удержанием.', 'A bonus for all five. The fifth’s is taxed.'],
      ['Снос согласован. Задним числом.', 'Demolition approved. Retroactively.'],
    ],
    push: [
      ['Выдвигаемся. Командировочные — на месте.', 'We advance. Travel expenses to be paid on arrival.'],
      [
        'Наступление внесено в план. План утверждён мной.',
        'The attack has been entered in the plan. I approved the plan.',
      ],
    ],
    boss: [['К Гротаку без записи. Берём живую очередь.', 'Grothak takes no appointments. We queue.']],
    idle: [
      [
        'За последние пять минут сказано 41 слово. Полезных два.',
        'Words said in the last five minutes: 41. Useful ones: two.',
      ],
      ['Кто брал в лавке пирог и не записал?', 'Who took a pie from the shop and did not sign for it?'],
      ['По дереву на героя, двести девяносто в остатке.', 'One tree per hero, two hundred and ninety left over.'],
      ['Кобольд сдал выручку. Один гривенник. Приняли.', 'A kobold handed in his takings. One halfpenny. Accepted.'],
      [
        'Ослик перевёз груза на 9 400. Единственный, кто работает.',
        'The donkey has moved goods worth 9,400. The only one who works.',
      ],
    ],
    reply: [
      ['Претензии принимаю в письменном виде, в трёх экземплярах.', 'Complaints in writing, three copies.'],
      [
        'По моим данным, виноват пятый. Данные проверены пятым.',
        'My figures say that the fifth is to blame. Checked by the fifth.',
      ],
    ],
    answer: [
      [
        'Входящий номер семь. Ответ в течение партии.',
        'Incoming letter number seven. You will hear from us within the match.',
      ],
      ['Сообщение получено, пронумеровано и подшито.', 'Message received, numbered and filed.'],
    ],
    hooked: [['Вывезен без накладной!', 'Shipped without a waybill!']],
    behind: [['Прогноз: поражение. Погрешность: чудо.', 'Forecast: defeat. Margin of error: a miracle.']],
    ahead: [['Прибыль есть. Прошу никого её не тратить.', 'There is a profit. I ask everybody not to spend it.']],
  },
  // It was him, whatever it was.
  sorry: {
    start: [
      ['Заранее извините за верхнюю. И за нижнюю.', 'Sorry in advance about top. And about bot.'],
      ['Если что, это я.', 'Whatever happens, it was me.'],
    ],
    kill: [
      ['Ой. Он первый шёл. Извините.', 'Oh. He walked into it. Sorry.'],
      ['Я нечаянно победил. Заберите кто-нибудь.', 'I won by accident. Somebody take it.'],
      ['Простите, это был ваш? Я верну.', 'Sorry, was that one yours? I shall give him back.'],
    ],
    death: [
      ['Не отвлекайтесь на меня, я просто полежу.', 'Do not mind me, I shall just lie here.'],
      ['Извините за тело, скоро уберут.', 'Sorry about the body, somebody will collect it.'],
      ['Я хотел помочь. Врагу помог.', 'I wanted to help. I helped the enemy.'],
    ],
    friendDies: [
      ['Это я. Я так встал. Простите.', 'That was me. The way I stood. Sorry.'],
      ['Я бежал! Просто в другую сторону. Извините.', 'I was running! Only the other way. Sorry.'],
      [
        'Я мог спасти. Кнопка была рядом с другой кнопкой.',
        'I could have saved him. The button was next to another button.',
      ],
    ],
    towerLost: [
      ['Я к ней прислонился. Извините.', 'I leaned on it. Sorry.'],
      ['Башня, прости.', 'Sorry, tower.'],
    ],
    towerWon: [
      ['Ничего, что мы её так? Она вроде старалась.', 'Was that all right? It was doing its best.'],
      ['Извините за шум.', 'Sorry about the noise.'],
    ],
    push: [
      ['Я с вами, если никто не против. Кто против?', 'I am coming, if nobody minds. Who minds?'],
      ['Иду-иду. Наступил на кого-то, извините, иду.', 'Coming, coming. Stepped on somebody, sorry, coming.'],
    ],
    boss: [['А Гротака предупредили, что мы придём?', 'Has anybody told Grothak that we are coming?']],
    idle: [
      ['Я купил две пары ботинок. Одну вам. Кому нужно?', 'I bought two pairs of boots. One for you. Who needs them?'],
      [
        'Я помахал врагу. Он помахал. Мы теперь знакомы, я не смогу.',
        'I waved at the enemy. He waved back. We know each other now, I cannot do it.',
      ],
      ['Филиппа покормил. Дважды. От обеих команд.', 'I fed Philip. Twice. On behalf of both teams.'],
      [
        'Я уступил крипу дорогу. Он уступил мне. Мы стоим.',
        'I let a creep pass. He let me pass. We are still standing there.',
      ],
      ['Кажется, я занял чьё-то место. Какое-то из пяти.', 'I think I took somebody’s place. One of the five.'],
    ],
    reply: [
      ['Это я виноват, не ссорьтесь.', 'It was my fault, do not quarrel.'],
      ['Можно я буду пятым? Мне не трудно.', 'May I be the fifth? I do not mind.'],
    ],
    answer: [
      ['Да, конечно! Извините, что сам не догадался.', 'Yes, of course! Sorry for not thinking of it.'],
      ['Сейчас сделаю. Сделал. Не то. Простите.', 'Doing it. Done. The wrong thing. Sorry.'],
    ],
    hooked: [['Извините, что так резко, меня привезли.', 'Sorry to burst in, I was brought.']],
    behind: [['Это я всё. Давайте я сдамся, а вы нет.', 'All my doing. Let me give up, and you do not.']],
    ahead: [['Как неловко вышло. Они же тоже старались.', 'How embarrassing. They tried as well.']],
  },
};

export const farewells: readonly TextPair[] = [
  ['gg', 'gg'],
  ['гг, и извините', 'gg, and sorry'],
  ['gg. Ужинать', 'gg. Supper'],
  ['гг, виноват был пятый', 'gg, it was the fifth'],
];
export const lineCount = Object.values(CHAT).reduce(
  (sum, one) => sum + Object.values(one).flat().length,
  farewells.length,
);

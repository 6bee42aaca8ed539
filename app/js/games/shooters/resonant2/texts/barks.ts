import type { TextPair } from '#shell/texts.ts';

interface Lines {
  alert: Record<'dominion' | 'rebel', readonly TextPair[]>;
  idle: Record<'rebel', readonly TextPair[]>;
  grenade: readonly TextPair[];
  join: readonly TextPair[];
  leave: readonly TextPair[];
  lost: readonly TextPair[];
  heal: readonly TextPair[];
  kill: readonly TextPair[];
  blast: readonly TextPair[];
  /** What friends say of things that were thrown, by kind. */
  thrown: Record<string, readonly TextPair[]>;
}

/** Short cries. The Concord is polite: it only wants everybody to agree. */
export const LINES: Lines = {
  alert: {
    dominion: [
      ['Он пришёл без записи!', 'He has no appointment!'],
      ['Внимание, частное мнение у двери.', 'Attention, a private opinion at the door.'],
      ['Поднимите руки. И то, что в них, положите.', 'Raise your hands. And put down what is in them.'],
      ['Запрашиваю подкрепление и чай.', 'Requesting reinforcements, and tea.'],
      ['Вы нарушаете тишину согласия.', 'You are disturbing the silence of consent.'],
      ['Это тот самый. С холодильником.', 'That is the one. With the refrigerator.'],

      ['Гражданин, вы не согласованы!', 'Citizen, you have not been agreed upon!'],
      ['Вижу несогласного.', 'Dissenter in sight.'],
      ['Стойте, пожалуйста, ровно.', 'Kindly hold still.'],
      ['Дежурный, у нас мнение. Ходячее.', 'Control, we have an opinion. It walks.'],
      ['Предъявите согласие!', 'Show your consent!'],
      ['Объект в халате. Повторяю: в халате.', 'Subject in a lab coat. I repeat: a lab coat.'],
      ['Прошу разрешения возразить огнём.', 'Permission to object with fire.'],
      ['Он что-то держит. Мебель!', 'He is holding something. Furniture!'],
      ['Приём. Согласование не состоялось.', 'Over. The agreement has fallen through.'],
      ['Вас просили не входить. Табличкой.', 'You were asked not to enter. By a sign.'],
      ['Контакт. Вежливый протокол отменяю.', 'Contact. Dropping the polite protocol.'],
      ['Этот не в списке. Список верный.', 'This one is not on the list. The list is right.'],
    ],
    rebel: [
      ['Опять без обеда!', 'No lunch again!'],
      ['Каски слева! Или справа. Каски!', 'Helmets on the left! Or the right. Helmets!'],
      ['Кто-нибудь, поднимите шкаф!', 'Somebody lift the cupboard!'],
      ['Я за вами. Далеко за вами.', 'I am behind you. Far behind you.'],

      ['Согласные идут!', 'The agreeable ones are coming!'],
      ['Вижу каски. Много касок.', 'Helmets. A good many helmets.'],
      ['Спокойно. Я паникую за всех.', 'Calm down. I panic for all of us.'],
      ['Ну вот. А я только сел.', 'There we are. And I had just sat down.'],
      ['К стене! К другой стене!', 'To the wall! The other wall!'],
      ['Начинается. Кто держит чайник?', 'It begins. Who has the kettle?'],
      ['Вон они. Бросай в них что-нибудь.', 'There they are. Throw something.'],
      ['Работаем, товарищи, до обеда.', 'To work, comrades, until lunch.'],
    ],
  },
  idle: {
    rebel: [
      ['Вы это потом на место поставите? Нет? Ладно.', 'Will you put that back afterwards? No? Fine.'],
      ['Я бы взял стул, но там пружина.', 'I would take the chair, but it has a spring.'],
      [
        'Где-то тут был автомат с газировкой. Он всех переживёт.',
        'There was a soda machine somewhere. It will outlive us all.',
      ],
      [
        'Раньше я спорил с радио. Теперь радио спорит со мной.',
        'I used to argue with the radio. Now the radio argues with me.',
      ],
      ['Слышите? Вот и я не слышу.', 'Do you hear that? Nor do I.'],
      ['У меня три патрона и одна мысль.', 'I have three rounds and one idea.'],
      ['Если будем брать склад, чур я несу пустое.', 'If we take a store, I am carrying the empties.'],
      ['Доктор сказал: меньше согласия.', 'The doctor said: less agreement.'],
      ['Хорошая бочка. Не берёте? Зря.', 'A good barrel. Not taking it? Pity.'],
      ['В детстве я боялся шкафов. Потом узнал вас.', 'As a child I was afraid of cupboards. Then I met you.'],

      ['Я в прошлой жизни был бухгалтером. Стрелять легче.', 'I was an accountant before. Shooting is easier.'],
      ['Тихо как. Это после обеда?', 'How quiet. Is it after lunch?'],
      ['Если найдёте табуретку, я бы посидел.', 'If you find a stool, I would sit.'],
      ['У вас халат застёгнут не на ту пуговицу.', 'Your coat is buttoned wrong.'],
      ['Моя мама думает, что я на курсах.', 'My mother thinks I am taking a course.'],
      ['Вы всегда всё поднимаете?', 'Do you always pick everything up?'],
      ['Я однажды видел человека с другим мнением. Это был я.', 'I once met a man with another opinion. It was me.'],
      ['Говорят, в каждом холодильнике суп. Кто его варит?', 'They say there is soup in every fridge. Who makes it?'],
      ['Ногу натёр. За свободу.', 'I have a blister. For freedom.'],
      ['Когда всё кончится, заведу фикус.', 'When this is over I shall get a rubber plant.'],
      ['Не оборачивайтесь. Просто я так стою.', 'Do not turn round. This is just how I stand.'],
      ['А план у нас есть? Хороший вопрос, да.', 'Do we have a plan? A good question, yes.'],
      ['Я считал ступеньки. Одной не хватает.', 'I counted the steps. One is missing.'],
      ['Можно я понесу что-нибудь лёгкое?', 'May I carry something light?'],
    ],
  },
  grenade: [
    ['Внимание, круглое!', 'Mind the round thing!'],
    ['Вручаю!', 'Delivering!'],
    ['Распишитесь в получении!', 'Sign for this, please!'],
    ['Граната. Прошу расступиться.', 'Grenade. Kindly step aside.'],
    ['Отправляю приложение!', 'Sending the enclosure!'],
  ],
  join: [
    ['Иду. Только не быстро.', 'Coming. Only not fast.'],
    ['С вами хоть не скучно.', 'At least it is not dull with you.'],
    ['Веди, халат.', 'Lead on, lab coat.'],
    ['Ладно. Но я иду вторым.', 'Fine. But I go second.'],
    ['Записывайте меня.', 'Put me down.'],
    ['Куда все, туда и я.', 'Where everybody goes, I go.'],
  ],
  leave: [
    ['Постою тут.', 'I shall stand here.'],
    ['Держу позицию. Позиция удобная.', 'Holding the position. It is a comfortable one.'],
    ['Если что, я за углом.', 'Should you need me, I am round the corner.'],
    ['Хорошо. Я всё равно устал.', 'Good. I was tired anyway.'],
    ['Идите, идите. Я посторожу стену.', 'Off you go. I will guard the wall.'],
  ],
  lost: [
    ['Показалось. Записываю как показалось.', 'I imagined it. Noting it as imagined.'],
    ['Никого. Возвращаюсь к согласию.', 'Nobody. Returning to agreement.'],
    ['Здесь было мнение. Ушло.', 'There was an opinion here. It has left.'],
    ['Чисто. Только табуретка.', 'Clear. Only a stool.'],
    ['Дежурный, объект потерялся сам.', 'Control, the subject has lost himself.'],
    ['Выходите, мы не обидимся.', 'Come out, we shall not be cross.'],
  ],
  heal: [
    ['Не шевелитесь. Это бинт, а не верёвка.', 'Hold still. This is a bandage, not a rope.'],
    ['До свадьбы заживёт. Чьей, не знаю.', 'It will heal before the wedding. Whose, I cannot say.'],
    ['Дышите. Ещё раз. Вот, умеете.', 'Breathe. Again. There, you can.'],
    ['Съешьте это и не спрашивайте.', 'Eat this and do not ask.'],
    ['Я ветеринар, но вы не жалуйтесь.', 'I am a vet, but no complaints, please.'],
  ],
  kill: [
    ['Вежливо и навсегда.', 'Politely, and for good.'],
    ['Он даже не возразил.', 'He did not even object.'],
    ['Заявление отклонено.', 'Application declined.'],
    ['А мы с ним в одну школу ходили. Нет, обознался.', 'We went to the same school. No, my mistake.'],

    ['Одним согласным меньше.', 'One fewer in agreement.'],
    ['Аккуратно. Мне нравится.', 'Tidy. I like it.'],
    ['Записал на вас.', 'Put that one down to you.'],
    ['А ведь он хотел поговорить.', 'And he only wanted a word.'],
    ['Вот так надо. Я бы тоже так, если б попал.', 'That is how. I would have, had I hit.'],
    ['Минус каска.', 'Minus one helmet.'],
  ],
  blast: [
    ['Это было громко. Повторите.', 'That was loud. Do it again.'],
    [
      'Баллоны нам ещё пригодились бы. Но так красивее.',
      'We might have needed those canisters. But this looks better.',
    ],
    ['Ого. Уши вернутся?', 'My. Will my ears come back?'],
    ['Зато теперь проветрили.', 'At least the place is aired now.'],
  ],
  thrown: {
    bucket: [
      ['Ведро! Наденьте ему второе.', 'A bucket! Give him another.'],
      ['Полы всё равно мыть.', 'The floor wanted mopping anyway.'],
    ],
    crate: [
      ['Ящиком. А внутри что было?', 'With a crate. What was in it?'],
      ['Осторожно, стекло! Было.', 'Careful, glass! It was.'],
    ],
    chair: [
      ['Стул ему предложили. С размаху.', 'He was offered a chair. At speed.'],
      ['Садитесь, в ногах правды нет.', 'Sit down, there is no truth in standing.'],
    ],
    tire: [['Шину ему. До свадьбы доедет.', 'A tyre for him. It will see him home.']],
    books: [
      ['Начитанный попался.', 'A well-read one.'],
      ['Знание тяжёлое. Проверено.', 'Knowledge is heavy. Tested.'],
    ],
    table: [['Переговоры за столом. Под столом.', 'Talks at the table. Under the table.']],
    fridge: [
      ['Холодильником! Вместе с супом!', 'With a refrigerator! With the soup!'],
      ['Там же продукты…', 'But there was food in that…'],
      ['Доставка на дом.', 'Home delivery.'],
      ['Гарантия кончилась. У обоих.', 'The warranty has run out. On both.'],
    ],
    saw: [
      ['Пополам. Поровну.', 'In half. Fair shares.'],
      ['Я бы не хотел стоять с той стороны.', 'I would rather not stand on that side.'],
      ['Не забудьте потом собрать пилы.', 'Mind you collect the saws afterwards.'],
    ],
    stool: [
      ['Табуреткой! Вот это школа.', 'With a stool! That is the old school.'],
      ['Присядьте, гражданин.', 'Do take a seat, citizen.'],
      ['Скромно, но с достоинством.', 'Modest, but dignified.'],
      ['Её имя надо в титры.', 'She deserves a name in the credits.'],
    ],
    washer: [
      ['Постирали.', 'That came out in the wash.'],
      ['Отжим был хороший.', 'A thorough spin.'],
    ],
    tv: [
      ['Вот это я понимаю, телевидение.', 'Now that is what I call television.'],
      ['Новости его потрясли.', 'The news hit him hard.'],
    ],
    radiator: [
      ['А чем мы будем топить?', 'And what shall we heat with?'],
      ['Тёплый приём.', 'A warm welcome.'],
    ],
    melon: [
      ['Арбуз-то зачем?', 'But why the melon?'],
      ['Витамины.', 'Vitamins.'],
    ],
    barrel: [
      ['Бочка. Классика.', 'A barrel. A classic.'],
      ['По учебнику: девять и восемь.', 'By the textbook: nine point eight.'],
    ],
    canister: [['Баллоном? Лично?', 'The canister? In person?']],
    dominion_ball: [
      ['Куда он делся?', 'Where has he gone?'],
      ['Был человек, стала пыль. Вежливая.', 'There was a man, now there is dust. Polite dust.'],
    ],
    any: [
      ['Да он всё подряд кидает!', 'He throws anything at all!'],
      ['Это было чьё-то.', 'That belonged to somebody.'],
      ['Чем это вы его?', 'What was that you used?'],
      ['У вас талант грузчика.', 'You have a gift for moving house.'],
      ['Потом поставьте на место.', 'Put it back afterwards.'],
    ],
  },
};

/** Who speaks, as subtitles name him. */
export const speakers: Readonly<Record<string, TextPair>> = {
  rebel: ['Повстанец', 'Rebel'],
  medic: ['Санитар', 'Medic'],
  soldier: ['Солдат', 'Soldier'],
  patrolhelm: ['Патруль', 'Patrol'],
  watchman: ['Вахтёр', 'Watchman'],
  kira: ['Кира Львовна', 'Kira Lvovna'],
  zoya: ['Зоя', 'Zoya'],
  nina: ['Нина из находок', 'Nina of Lost Property'],
  radio: ['Радио', 'Radio'],
  concord: ['Голос Согласия', 'Voice of the Concord'],
  foreman: ['Бригадир Ильич', 'Foreman Ilyich'],
  captain: ['Лодочник Савелий', 'Savely the boatman'],
  librarian: ['Сторож', 'The guard'],
  editor: ['Монтажёр', 'The editor'],
  announcer: ['Диктор', 'The newsreader'],
  barber: ['Парикмахер', 'The barber'],
  lift: ['Лифт', 'The lift'],
  director: ['Заведующий', 'The director'],
  you: ['Вы', 'You'],
};
export const women = new Set(['kira', 'zoya', 'nina', 'announcer', 'concord', 'medic', 'lift']);

/*
 * Holds the short spoken lines of the game, sorted by the occasion on which they are said, and the
 * names that subtitles show for speakers. Each line is a pair, Russian first and English second,
 * and the order must be kept because nothing in the pair marks the language. Most occasions are
 * fixed fields that the compiler insists on, while thrown is open to any string, so a kind without
 * a list gives undefined. Its any list names no object and so fits whatever was thrown. The keys
 * of speakers and of women belong together, and those of LINES are a separate set.
 */
import type { TextPair } from '#shell/texts.ts';

/**
 * The shape that LINES must fill. An occasion left out is a compile error, but an empty list is
 * not, so keep at least one pair in each: a pick from an empty list gives undefined. Lists and
 * their order are readonly, so whoever wants them shuffled has to copy them first.
 */
interface Lines {
  /**
   * Both sides are required keys, since each has its own manner: the dominion is courteous while
   * it shoots, the rebels are short and frightened. The lists differ in length, 18 pairs against
   * 12, so an index drawn for one side may lie past the end of the other.
   */
  alert: Record<'dominion' | 'rebel', readonly TextPair[]>;
  /**
   * Only rebels have small talk, and asking for the dominion here doesn't compile. It is still
   * keyed by side, so a lookup has the same form as in alert. These lines are long and quiet,
   * unlike the cries, and don't suit a moment under fire.
   */
  idle: Record<'rebel', readonly TextPair[]>;
  /**
   * Not split by side, though the wording is: these are polite offers and gifts in the manner of
   * the dominion's alerts. A rebel who used this list would speak in the enemy's voice.
   */
  grenade: readonly TextPair[];
  /**
   * Answers of somebody who starts to follow the player. They speak to him directly, and one calls
   * him by a nickname, so they make no sense between two others.
   */
  join: readonly TextPair[];
  /**
   * The counterpart of join, for somebody who stays behind. The lines accept the parting and
   * promise to be near, so they fit a companion who is sent away and not one who is lost or dead.
   */
  leave: readonly TextPair[];
  /**
   * Said when the one they hunt is out of sight. Again the voice is the dominion's, with its
   * guests and good evenings, though the field doesn't name a side.
   */
  lost: readonly TextPair[];
  /**
   * Spoken by the one who heals, never by the one healed: they give orders such as to sit, to
   * breathe or to eat. One speaker calls himself a vet, so the list belongs to people and not to a
   * machine or a box on the wall.
   */
  heal: readonly TextPair[];
  /**
   * Said by a rebel over a fallen enemy. Several lines speak of a helmet, an age or a school, so
   * they suppose a human soldier; over a zombie or a turret they would be wrong.
   */
  kill: readonly TextPair[];
  /**
   * Said by those who stood near an explosion and lived. One regrets the gas cylinders and another
   * calls a comrade by name, so a new line here may suppose friends close by.
   */
  blast: readonly TextPair[];
  /** What friends say of things that were thrown, by kind. */
  thrown: Record<string, readonly TextPair[]>;
}

/** Short cries. The Concord is polite: it only wants everybody to agree. */
export const LINES: Lines = {
  alert: {
    dominion: [
      ['Здравствуйте! Оставайтесь на месте!', 'Hello! Stay where you are!'],
      ['Рады вас видеть. Огонь.', 'So glad you came. Open fire.'],
      ['Положите, пожалуйста, всё, что у вас в руках.', 'Please put down whatever you are holding.'],
      ['Не беспокойтесь. К вам идут.', 'Do not worry. Somebody is coming for you.'],
      ['Мы здесь ради вашего спокойствия.', 'We are here for your peace of mind.'],
      ['Дорогой гость! Стоять!', 'Dear guest! Freeze!'],

      ['Гражданин, вам помогут лечь.', 'Citizen, we shall help you lie down.'],
      ['Один недовольный. Обслуживаем.', 'One dissatisfied. Attending to him.'],
      ['Стойте ровно. Спасибо.', 'Hold still. Thank you.'],
      ['Дежурный, человеку нужна забота.', 'Control, a person needs our care.'],
      ['Ваше согласие, пожалуйста.', 'Your consent, please.'],
      ['Белый халат. Повторяю, белый халат.', 'White coat. I repeat, white coat.'],
      ['Разрешите о вас позаботиться.', 'Allow us to take care of you.'],
      ['У него в руках мебель. Улыбаемся.', 'He is holding furniture. Keep smiling.'],
      ['Ваш отказ принят. Огонь.', 'Your refusal has been noted. Fire.'],
      ['Здесь закрыто для вашего удобства.', 'Closed for your convenience.'],
      ['Благодарим за терпение. Стреляем.', 'Thank you for your patience. Firing.'],
      ['Вы очень важны для нас. Держите его!', 'You are very important to us. Get him!'],
    ],
    rebel: [
      ['Каски!', 'Helmets!'],
      ['Слева. Гвоздь, слева!', 'Left. Nails, your left!'],
      ['К стене. К стене!', 'The wall. Get to the wall!'],
      ['За меня держись.', 'Stay by me.'],

      ['Идут…', "They're coming…"],
      ['Много. Ох, много.', "There's a lot. Oh, there's a lot."],
      ['Тихо. Дышим.', 'Quiet. Breathe.'],
      ['Только сел…', "I'd only just sat…"],
      ['Не геройствуй, ладно?', 'No heroics, all right?'],
      ['Ну всё. Началось.', "That's it. Here we go."],
      ['Вон они. Бросай что есть!', "There. Throw what you've got!"],
      ['За Митю!', 'This is for Mitya!'],
    ],
  },
  idle: {
    rebel: [
      ['Тяжёлое? Давай вдвоём.', 'Heavy? Let me take an end.'],
      ['У нас такой же стул был…', 'We had a chair like that…'],
      ['Жена бы сейчас сказала: шапку надень.', 'My wife would say put a hat on.'],
      ['Радио раньше песни крутило. Помнишь хоть одну?', 'There used to be songs on the radio. Remember any?'],
      ['Слышишь?.. Нет. Показалось.', 'Hear that? … No. Nothing.'],
      ['Три патрона. Было больше. Всего было больше.', 'Three rounds. There was more. There was more of everything.'],
      ['Если что, рюкзак Ложке отдай. Там письма.', "If anything… give my pack to Spoon. There's letters in it."],
      ['Доктор велел не нервничать. Хороший был доктор.', 'Doctor told me not to fret. He was a good doctor.'],
      ['Хорошая бочка. Бери, мне не жалко.', "Nice barrel. Have it, I don't mind."],
      [
        'Дочка шкафов боялась. Я открывал, показывал: пусто.',
        "My girl was scared of cupboards. I'd open them, show her. Nothing there.",
      ],

      ['Я в конторе считал. Всё сходилось, веришь?', 'I did sums in an office. They came out, would you believe it?'],
      ['Тихо как. Дома так было, когда все спят.', 'So quiet. Home was like this, with everybody asleep.'],
      ['Посидеть бы.', 'I could sit down.'],
      ['Застегнись. Дует ведь в халате.', "Button up. That coat's no good in this wind."],
      ['Мать думает, я на севере. Пусть.', "Mother thinks I'm up north. Let her."],
      ['Ты всегда всё в руки берёшь?', 'Do you always pick everything up?'],
      [
        'Меня Гена зовут. За хлебом вышел. Стул там остался, у окна…',
        "Gena's my name. I went out for bread. Left a chair there, by the window…",
      ],
      [
        'В холодильниках суп. Тёплый. Кто-то ведь варит нам.',
        "There's soup in the fridges. Warm. Somebody's cooking for us.",
      ],
      ['Ногу стёр. Ерунда. Иди, иди.', "Blister. It's nothing. Go on, go on."],
      ['Кончится всё, высплюсь. Потом уже плакать.', "When it's over I'll sleep. Crying can wait."],
      ['Не оборачивайся. Я так… Пыль.', "Don't look round. It's… dust."],
      ['План-то есть? …Ясно.', 'Is there a plan? …Right.'],
      ['Я ступеньки считаю. Чтоб не думать.', "I count steps. So I don't think."],
      ['Дай понесу. С пустыми руками хуже.', "Let me carry something. It's worse with empty hands."],
    ],
  },
  grenade: [
    ['Примите, пожалуйста!', 'Please accept this!'],
    ['Это вам!', 'For you!'],
    ['От всех нас!', 'From all of us!'],
    ['Просим расступиться.', 'Kindly stand aside.'],
    ['Небольшой подарок!', 'A small gift!'],
  ],
  join: [
    ['Иду.', 'Coming.'],
    ['С тобой не так страшно.', "It's less bad with you."],
    ['Веди, Ночной.', 'Lead on, Nights.'],
    ['Ладно. Ты первый.', 'All right. You first.'],
    ['Я с тобой.', "I'm with you."],
    ['Пошли. Чего стоять.', "Let's go. No use standing."],
  ],
  leave: [
    ['Постою.', "I'll stop here."],
    ['Я тут. Кто-то должен.', "I'll stay. Somebody has to."],
    ['За углом буду. Крикни.', 'Round the corner. Shout.'],
    ['Хорошо. Ноги гудят.', 'Good. My feet are killing me.'],
    ['Иди. Вернись только.', 'Go. Just come back.'],
  ],
  lost: [
    ['Никого нет. Хорошего вечера.', 'Nobody here. Have a pleasant evening.'],
    ['Гость ушёл. Очень жаль.', 'Our guest has left. What a pity.'],
    ['Выходите. Мы не сердимся.', 'Do come out. We are not cross.'],
    ['Здесь пусто. Спасибо, что зашли.', 'Empty. Thank you for calling.'],
    ['Дежурный, человек без присмотра.', 'Control, there is a person unattended.'],
    ['Мы подождём. У нас есть время.', 'We can wait. We have the time.'],
  ],
  heal: [
    ['Сиди. Бинт.', 'Sit. Bandage.'],
    ['Терпи. До утра доживёшь.', "Bear it. You'll see morning."],
    ['Дыши. Ещё. Вот.', 'Breathe. Again. There.'],
    ['Ешь. Не спрашивай.', "Eat. Don't ask."],
    ['Я ветеринар. Кони терпели, и ты терпи.', "I'm a vet. Horses took it. So can you."],
  ],
  kill: [
    ['Лёг.', "He's down."],
    ['Всё. Не смотри.', "That's it. Don't look."],
    ['Ещё один…', 'Another one…'],
    ['Мы с ним в одной школе… Нет. Обознался.', 'I went to school with… No. Not him.'],

    ['Чисто.', 'Clear.'],
    ['Ему лет двадцать.', "He's about twenty."],
    ['Не радуйся.', "Don't gloat."],
    ['Хоть каску бы снял, поговорили бы.', "If he'd just taken that helmet off. We'd have talked."],
    ['Я б не попал.', "I'd have missed."],
    ['Минус каска.', 'One helmet less.'],
  ],
  blast: [
    ['Уши… Что ты сказал?', 'My ears… What did you say?'],
    ['Баллоны жалко. Зимой бы грели.', "Shame about the gas. We'd have had heat."],
    ['Все целы? Гвоздь? Гвоздь!', 'Anyone hurt? Nails? Nails!'],
    ['Вот это дверь хлопнула.', 'Now that was a door slamming.'],
  ],
  thrown: {
    bucket: [
      ['Ведром! Как бабка моя.', 'With a bucket! Like my gran.'],
      ['В нём бы воду носить…', 'You could carry water in that…'],
    ],
    crate: [
      ['Ящиком его!', 'Got him with a crate!'],
      ['Там внутри что было?', 'What was in that?'],
    ],
    chair: [
      ['Стулом. Дожили.', "With a chair. What we've come to."],
      ['Сиди теперь.', 'Sit there, then.'],
    ],
    tire: [['Покрышкой! С дядькиной машины, что ли?', "A tyre! Off my uncle's car, was it?"]],
    books: [
      ['Книжками… Мать бы убила.', "Books… Mum would've had my head."],
      ['Не дочитал, значит.', 'Never finished it, then.'],
    ],
    table: [['За таким столом Новый год встречали.', 'We saw the New Year in at a table like that.']],
    fridge: [
      ['Холодильником!.. Ну ты…', 'With a fridge! … You…'],
      ['Там же еда!', "There's food in that!"],
      ['С доставкой, сволочи!', 'Delivered, you bastards!'],
      ['Наш такой же гудел. Ночью.', 'Ours hummed like that. Nights.'],
    ],
    saw: [
      ['Не смотри. Никто не смотрит.', "Don't look. Nobody look."],
      ['Мать честная…', 'Mother of God…'],
      ['Ильич бы руки оторвал. Так бросать.', 'Ilyich would skin you. Throwing it like that.'],
    ],
    stool: [
      ['Табуреткой!', 'With a stool!'],
      ['Бабушкина работа. Крепкая.', "They built them, in Gran's day."],
      ['Варвару береги.', 'Mind Barbara.'],
      ['На такой я шнурки учился завязывать.', 'I learned to tie my laces on one of those.'],
    ],
    washer: [
      ['Два года на неё копили…', 'Two years we saved up for one…'],
      ['Отстирался.', "He's washed up."],
    ],
    tv: [
      ['Досмотрел.', "That's him switched off."],
      ['А вечером футбол…', "And there's football tonight…"],
    ],
    radiator: [
      ['А греться чем?', "How'll we keep warm?"],
      ['Чугун. Вечная вещь.', 'Cast iron. Outlasts us all.'],
    ],
    melon: [
      ['Арбуз-то зачем…', 'Not the melon…'],
      ['Августом запахло.', 'Smells of August.'],
    ],
    barrel: [
      ['Бочка. Как учили.', 'Barrel. Textbook.'],
      ['Катится, родная.', 'Look at her roll.'],
    ],
    canister: [['Баллоном?! Отойди!', 'Gas?! Get back!']],
    dominion_ball: [
      ['…Где он?', '…Where is he?'],
      ['Был человек. Даже каски нет.', 'There was a man there. Not even a helmet left.'],
    ],
    any: [
      ['Он всё подряд кидает!', 'He throws anything!'],
      ['Это чьё-то было.', "That was somebody's."],
      ['Чем это ты его?', 'What was that?'],
      ['Грузчиком работал?', 'Were you a mover?'],
      ['Потом на место поставим. Когда всё.', "We'll put it all back. After."],
    ],
  },
};

/** Who speaks, as subtitles name him. */
export const speakers: Readonly<Record<string, TextPair>> = {
  rebel: ['Повстанец', 'Rebel'],
  medic: ['Санитар', 'Medic'],
  soldier: ['Солдат', 'Soldier'],
  patrolhelm: ['Патруль', 'Patrol'],
  watchman: ['Макар', 'Makar'],
  kira: ['Кира Львовна', 'Kira Lvovna'],
  zoya: ['Зоя', 'Zoya'],
  nina: ['Нина', 'Nina'],
  radio: ['Ася', 'Asya'],
  concord: ['Голос Согласия', 'Voice of the Concord'],
  foreman: ['Ильич', 'Ilyich'],
  captain: ['Савелий', 'Savely'],
  librarian: ['Сторож', 'The guard'],
  editor: ['Гоша', 'Gosha'],
  announcer: ['Вера', 'Vera'],
  barber: ['Парикмахер', 'The barber'],
  lift: ['Лифт', 'The lift'],
  director: ['Заведующий', 'The director'],
  you: ['Вы', 'You'],
};
/**
 * Keys of speakers whose voice is a woman's. They are the keys and not the shown names: 'medic' is
 * found, 'Medic' is not. Neither the set nor speakers has a closed list of keys, so the compiler
 * won't notice a slip. A new woman has to be entered in both, and a key missing here simply counts
 * as not a woman. The lift and the voice of the Concord are in it too, as they also speak.
 */
export const women = new Set(['kira', 'zoya', 'nina', 'announcer', 'concord', 'medic', 'lift', 'radio']);

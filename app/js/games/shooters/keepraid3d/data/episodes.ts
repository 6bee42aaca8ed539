/**
 * Holds the titles of the six episodes with the story told after each, and the text keys of the
 * four skills. It is plain data: a reader picks an episode by its place in the list, then a
 * language by `ru` or `en`, and goes through the `end` pages in order. The skill keys hold no
 * wording themselves; they are looked up in `STR`, where each has its Russian and English text.
 * Their order matters as well, because the four `hp` figures of an enemy are listed by skill in
 * the same way, from the weakest to the strongest.
 */
export interface Episode {
  /**
   * Languages are named fields here, whereas the interface texts in `STR` are pairs with Russian
   * first and English second. The two shapes are not interchangeable: `name.en` works on an
   * episode, but an entry of `STR` needs its second place, and code that takes a `TextPair` cannot
   * be handed this object as it is. Both fields are required, so a title given in one language
   * only does not compile.
   */
  name: { ru: string; en: string };
  /** What is told when it is won, page by page. */
  end: readonly { ru: string; en: string }[];
}

/**
 * The order is part of the content, since the pages refer to one another: the third episode ends
 * by going back a year, which leads into the fourth, and the fifth names the general who falls in
 * the sixth. Each `end` has two pages, and `\n\n` parts the paragraphs within a page, so whatever
 * draws them must keep line breaks. The villains appear in the order brunwald, vorschak, tyrannor,
 * haldrik, grisla, morgrath, all of them rows of `ENEMIES`, but no code ties the prose to those
 * keys; a renamed villain has to be changed here by hand, in both languages.
 */
export const EPISODES: readonly Episode[] = [
  {
    name: { ru: 'Побег из Кронварта', en: 'Escape from Kronwarth' },
    end: [
      {
        ru: '«Ты седьмая камера?!» — вскричал комендант Брунвальд, и то были его последние слова.\n\nБраннок раскрыл дневник злодея. «Клянусь ржавым якорем! — прошептал он. — Да тут целая армия!»',
        en: "“You are cell seven?!” cried Commandant Brunwald, and those were his last words.\n\nBrannoc opened the villain's diary. “By my rusty anchor!” he whispered. “It is a whole army!”",
      },
      {
        ru: 'Читатель, конечно, догадался, что везли подводы под холм. Назад шагали солдаты, которые не едят, не спят и не моргают!\n\nДорога домой лежала направо. Браннок вздохнул и пошёл налево. А вы?',
        en: 'The reader has guessed, of course, what the carts took under the hill. Back came soldiers who neither eat, nor sleep, nor blink!\n\nThe road home lay to the right. Brannoc sighed, and went left. And you?',
      },
    ],
  },
  {
    name: { ru: 'Кровь ворона', en: 'Blood of the Raven' },
    end: [
      {
        ru: '«Запомни имя доктора Воршака!» — «Забуду к ужину», — ответил Браннок, и склянка разбилась в дюйме от его уха.\n\nОн отвернул все вентили разом. Зелёное варево взревело и ушло в канал!',
        en: '“Remember the name of Vorschak!” “Only till supper,” said Brannoc, and the flask burst an inch from his ear.\n\nHe turned every valve at once. The green brew roared, and was gone down the drain!',
      },
      {
        ru: 'На столе белело письмо: «Тысячу солдат к весне! Тираннор».\n\nТираннор! Браннок побледнел под загаром. Вам знакомо это имя, читатель? Нет? Тогда скорее переверните страницу!',
        en: 'On the desk lay a letter: “A thousand soldiers by spring! Tyrannor.”\n\nTyrannor! Brannoc grew pale under his tan. You know that name, reader? You do not? Then turn the page, quick!',
      },
    ],
  },
  {
    name: { ru: 'Падение тирана', en: 'Fall of the Tyrant' },
    end: [
      {
        ru: '«На колени! Я Тираннор, Первый и Последний!» В последнем он не солгал.\n\nМашина рухнула. Корона, звеня, прокатилась через весь зал и легла у ног Браннока. Тысяча каракатиц! Она была из жести!',
        en: "“Kneel! I am Tyrannor, the First and the Last!” About the last he did not lie.\n\nThe machine fell. The crown rolled ringing down the hall, to Brannoc's very feet. A thousand cuttlefish! It was tin!",
      },
      {
        ru: 'Тут бы и поставить точку. Но кто ковал мундиры, которых не берёт пуля? Кто подписывался буквой «Г.»?\n\nВернёмся на год назад, друзья, глубоко под замок, туда, где никогда не гаснут печи…',
        en: 'Here the tale might end. But who forged the coats that no bullet pierces? Who signed with the letter “G.”?\n\nLet us go back a year, my friends, deep under the castle, where the furnaces never die…',
      },
    ],
  },
  {
    name: { ru: 'Тёмные печи', en: 'The Dark Furnaces' },
    end: [
      {
        ru: 'Алхимик Хальдрик всю жизнь искал пламя, которое не гаснет. «Нашёл!» — возопил он, объятый им с головы до ног.\n\nУвы! К полуночи погасло и оно. А с ним и красные печи, где ковали мундиры воронов.',
        en: 'All his life the alchemist Haldrik sought a flame that never dies. “Found it!” he cried, wrapped in it from head to foot.\n\nAlas! By midnight it was out. And with it the red furnaces, where the raven coats were forged.',
      },
      {
        ru: 'В золе Браннок нашёл бумаги. Порошок вывозили рекой! И под каждым листом стояла буква «Г.» с дьявольским завитком.\n\n«Дама, — сказал он. — Тем хуже». И река понесла его навстречу новой опасности!',
        en: 'In the ashes Brannoc found papers. The powder had gone by river! And under every sheet stood a “G.” with a devilish flourish.\n\n“A lady,” he said. “So much the worse.” And the river bore him on to new dangers!',
      },
    ],
  },
  {
    name: { ru: 'След интендантши', en: "The Quartermistress's Trail" },
    end: [
      {
        ru: '«Гризла не прощает долгов!» — «Кто же вам должен, сударыня?» — «Все!» И ракеты взвыли над пакгаузами.\n\nК утру всё было кончено. И Браннок, даю вам слово, снял перед ней шляпу.',
        en: '“Grisla forgives no debt!” “And who is in your debt, madam?” “Everybody!” And the rockets howled above the warehouses.\n\nBy morning it was over. And Brannoc, I give you my word, took off his hat to her.',
      },
      {
        ru: 'Последний обоз ушёл туда, где орлы зябнут и поворачивают назад: в крепость над облаками.\n\nЕё держит генерал Морграт, не сдавший ни одной стены. Дрогнул ли Браннок? Дрогнул, читатель. И пошёл.',
        en: 'The last carts had gone where eagles shiver and turn back: to a keep above the clouds.\n\nGeneral Morgrath holds it, who never gave up a wall. Did Brannoc tremble? He did, reader. And he went.',
      },
    ],
  },
  {
    name: { ru: 'Последний бастион', en: 'The Last Keep' },
    end: [
      {
        ru: '«Кто ты?» — прохрипел Морграт. «Юнга с „Отважной Марты“, — ответил Браннок. — Вы потопили её десять лет назад».\n\nИ он перерезал верёвку, и ворон на флаге ударил крылом в последний раз.',
        en: '“Who are you?” gasped Morgrath. “Cabin boy of the Brave Martha,” said Brannoc. “You sank her, ten years ago.”\n\nHe cut the rope, and the raven on the flag beat its wing for the last time.',
      },
      {
        ru: 'Вот и берег, читатель, и знакомый дом. Браннок постучал три раза, как стучали когда-то на «Марте».\n\nИ за дверью… стукнули в ответ! Но об этом рассказано в другой книге.\n\nСпасибо за игру!',
        en: 'Here is the shore, reader, and a house he knew. Brannoc knocked three times, as they used to on the Martha.\n\nAnd from within… somebody knocked back! But that is told in another book.\n\nThank you for playing!',
      },
    ],
  },
];

/** Texts of the four skills; the key names the face beside it. */
export const SKILLS = ['skill0', 'skill1', 'skill2', 'skill3'] as const;

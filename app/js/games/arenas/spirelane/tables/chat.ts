/*
 * Holds what computer players are called and what they say, in Russian and English side by side.
 * One roster ties a bot's two spellings to a manner of speech, and both name lookups are answered
 * from it: one turns a Russian name into the English one, the other finds the manner for either
 * spelling. The chat table is a flat list built once, when the module loads, by two small helpers
 * that stamp each text with its occasion and, where it belongs to one kind of speaker, with that
 * manner. The manner is thus the link between a name and the lines that suit it. Nothing here
 * picks a line or remembers what has been said; the tables are plain data that DATA passes on by
 * reference.
 */
import type { TextPair } from '#shell/texts.ts';

/** How somebody talks. */
export type Manner = 'star' | 'poet' | 'gossip' | 'aunt' | 'rookie' | 'veteran';
/**
 * One thing that can be said, flattened so that a reader filters a single list instead of walking
 * nested tables. Occasion and manner are independent: for 'kill' the list holds 8 lines without a
 * manner and 3 marked 'star', so 11 suit a star, while 'saved' has 4 lines and none of them is
 * tied to a manner. Code that looks only for lines of the speaker's own manner would find nothing
 * for such an occasion.
 */
export interface ChatLine {
  /**
   * The occasion, matched as a plain string. The compiler does not compare it with a list of known
   * occasions, so a new or renamed one has to be spelled the same here and wherever lines are
   * looked up; a misspelled tag still compiles, and its lines are simply not found. Similar
   * occasions are kept apart by the tag alone: 'tower' is for bringing one down, 'lostTower' for
   * losing one's own.
   */
  about: string;
  /**
   * Left out when the line fits any speaker. A test such as by === 'poet' therefore rejects the
   * general lines, which have to be let in separately by checking for undefined. Mind also that
   * mannerOf gives undefined for a name outside the roster: comparing that result directly with
   * this field matches exactly the general lines and none of the personal ones.
   */
  by?: Manner;
  /**
   * Russian first, English second, the same order as the first two columns of BOT_NAMES. Swapping
   * the halves of a pair goes unnoticed by the compiler if both are strings, and would show the
   * wrong language. The texts are finished sentences with no placeholders: the 20 seconds in one
   * star's death line are fixed words, not read from a timer, and stay as they are if the timing
   * of the match changes.
   */
  text: TextPair;
}

/**
 * The roster, three names to each of the six manners. Columns go by position, so their order
 * matters: englishName searches the first and returns the second, and the manner map reads all
 * three. Each spelling in either column should occur once. If two rows shared a Russian name,
 * englishName would stop at the first row, while the map would keep the manner of the last, and
 * the two lookups would speak of different bots. A new manner needs its word in the Manner type
 * before a row can use it.
 */
export const BOT_NAMES: readonly (readonly [name: string, english: string, manner: Manner])[] = [
  ['ПРИМА_98', 'PRIMA_98', 'star'],
  ['Звезда Альбина', 'Albina the Star', 'star'],
  ['НеТрогайШлейф', 'MindTheTrain', 'star'],
  ['Лир Лирыч', 'Lear Learson', 'poet'],
  ['печальный_веер', 'sad_fan', 'poet'],
  ['Ямб', 'Iamb', 'poet'],
  ['Светская Хроника', 'Society Page', 'gossip'],
  ['шёпот_из_ложи', 'whisper_from_box_5', 'gossip'],
  ['НеЯСказала', 'YouDidntHearIt', 'gossip'],
  ['Тётя Зоя', 'Aunt Zoya', 'aunt'],
  ['БабушкаВМиде', 'GrannyMid', 'aunt'],
  ['Пирожок', 'Pie', 'aunt'],
  ['новенький', 'newcomer', 'rookie'],
  ['Я_Случайно', 'By_Accident', 'rookie'],
  ['Как_Прыгать', 'How_To_Jump', 'rookie'],
  ['Старый Софит', 'Old Spotlight', 'veteran'],
  ['Дед Антракт', 'Grandpa Interval', 'veteran'],
  ['Суфлёр', 'Prompter', 'veteran'],
];
/**
 * Each row yields two entries, so a bot is recognised under whichever spelling the caller has:
 * 'Пирожок' and 'Pie' both lead to 'aunt'. flatMap removes just one level of nesting, which leaves
 * the [key, value] pairs that the Map constructor expects; with plain map the pairs would stay
 * grouped by row and the keys would be wrong. It is filled once on loading, so it has to stand
 * below BOT_NAMES, and rows added to the roster in the source are picked up without a change here.
 */
const manners = new Map(
  BOT_NAMES.flatMap(([name, english, manner]) => [
    [name, manner],
    [english, manner],
  ]),
);
/** People are called otherwise where another language is spoken. */
export const englishName = (name: string): string => BOT_NAMES.find(([known]) => known === name)?.[1] ?? name;
/**
 * Exact match, with case, spaces and underscores counted: 'Pie' gives 'aunt', 'pie' gives
 * undefined. Callers have to handle undefined, since any name outside the roster ends there. The
 * lookup goes by the name alone and does not ask who bears it. A Map also keeps odd names
 * harmless: 'constructor' is simply not found, whereas a plain object would answer with an
 * inherited member.
 */
export const mannerOf = (name: string): Manner | undefined => manners.get(name);

/**
 * Makes lines for any speaker, leaving out by altogether. The pairs are passed as separate
 * arguments, so each needs only its own brackets: all('tower', …) with three pairs gives three
 * lines tagged 'tower', in the order written. Called with an occasion and no pairs, it gives an
 * empty array, which spreads into the table as nothing. Like from, it is a const arrow function
 * and has to be defined above BOT_CHAT, which calls it while the module is still loading.
 */
const all = (about: string, ...texts: TextPair[]): ChatLine[] => texts.map((text) => ({ about, text }));
/**
 * Makes the lines of one manner from a record of occasion to list of pairs. The inner map tags
 * each pair with its occasion and the manner, and flatMap joins the lists: the star's record, with
 * 2 lines for 'start', 3 for 'kill', 2 for 'death' and 1 for each of six more occasions, becomes
 * 13 lines. Since each value is a list, even a single line takes double brackets, unlike in all.
 * An occasion may be left out or given an empty list; either adds no lines. Repeating a key within
 * one record is no way to add more, as an object holds one value per key.
 */
const from = (by: Manner, lines: Readonly<Record<string, readonly TextPair[]>>): ChatLine[] =>
  Object.entries(lines).flatMap(([about, texts]) => texts.map((text) => ({ about, by, text })));

/** What people say, by occasion and by who they are. None of it comes twice in a match. */
export const BOT_CHAT: readonly ChatLine[] = [
  ...all(
    'start',
    ['Всем удачи. Мне побольше.', 'Good luck, everybody. A little more for me.'],
    ['Кто наступит на шлейф, идёт домой.', 'Whoever steps on my train goes home.'],
    ['Как я выгляжу? Не отвечайте.', 'How do I look? Do not answer.'],
    ['Играем чисто. В белом всё-таки.', 'Let us play clean. We are in white, after all.'],
    ['Мама смотрит. Не опозорьте меня.', 'Mother is watching. Do not embarrass me.'],
    ['Если что, я не с вами.', 'Should anybody ask, I am not with you.'],
  ),
  ...all(
    'kill',
    ['Следующий дублёр!', 'Next understudy!'],
    ['Это был сценический приём.', 'That was stagecraft.'],
    ['Не благодарите, аплодируйте.', 'Do not thank me. Applaud.'],
    ['Он сам споткнулся. Об меня.', 'He tripped. Over me.'],
    ['Снимайте с этой стороны.', 'Film me from this side.'],
    ['Репетиции перед зеркалом помогли.', 'I rehearsed at the mirror. It helped.'],
    ['Цветы можно в гримёрку.', 'Flowers to the dressing room, please.'],
    ['А по субботам я это делаю в шпагате.', 'On Saturdays I do it in the splits.'],
  ),
  ...all(
    'death',
    ['По роли здесь лежат.', 'I lay down because the part asks for it.'],
    ['Свет был не мой.', 'The lighting was not mine.'],
    ['Кто видел мою туфлю?', 'Has anybody seen my shoe?'],
    ['Это дублёр. Я в буфете.', 'That was my double. I am in the buffet.'],
    ['Упасть тоже надо красиво. Учитесь.', 'One must fall beautifully, too. Watch and learn.'],
    ['Суфлёр молчал.', 'The prompter was silent.'],
    ['Переигрываем. С начала.', 'Again. From the top.'],
    ['Причёска цела, остальное неважно.', 'My hair is fine. The rest does not matter.'],
  ),
  ...all(
    'help',
    ['Меня обижают!', 'They are being rude to me!'],
    ['Меня бьют! По лицу! ПО ЛИЦУ!', 'They are hitting me! In the face! THE FACE!'],
    ['Бегу к вам. Не один.', 'I am coming to you. Not alone.'],
    ['Спасите хотя бы костюм!', 'Save the costume at least!'],
    ['Тут массовая сцена, а я без массовки.', 'A crowd scene, and I have no crowd.'],
    ['Их трое, и все без приглашения!', 'There are three of them, and not one was invited!'],
    ['Сцена дуэли, а вторую шпагу забыли!', 'It is the duel scene, and somebody forgot my sword!'],
    ['Сюда! Здесь плохо и освещение!', 'Over here! It is bad, and so is the light!'],
    ['Отступаю спиной. Она у меня лучше.', 'I retreat backwards. My back is my better side.'],
    ['Держусь! За воротник!', 'I’m holding on! By my collar!'],
    ['Передайте маме, что я в шарфе.', 'Tell Mother I’m wearing my scarf.'],
    ['Кто-нибудь! Можно некрасивый!', 'Somebody! Looks do not matter!'],
  ),
  ...all(
    'saved',
    ['Мой герой! Как вас зовут? Неважно!', 'My hero! What is your name? Never mind!'],
    ['Вы пришли! А у меня и речь прощальная готова.', 'You came! And I had my farewell speech ready.'],
    ['Ещё секунда, и помощь была бы не нужна. Совсем.', 'One more second and I would not have needed help. Ever.'],
    ['Спасибо. Только не рассказывайте.', 'Thank you. Just don’t tell anyone.'],
  ),
  ...all(
    'dragon',
    ['Дракон в шарфе этого сезона. Забираем шарф.', 'The dragon wears this season’s scarf. We take the scarf.'],
    ['К дракону! Кто опоздает, тот в прошлогоднем!', 'To the dragon! Latecomers wear last year’s!'],
    ['Кто к дракону? Я держу сумочки.', 'Who’s for the dragon? I’ll hold the handbags.'],
    ['Собираемся в ателье!', 'Meet at the atelier!'],
  ),
  ...all(
    'vorgul',
    [
      'Идём к Воргулу. Он нас ещё не видел, так что есть шанс.',
      'To Vorgul. He has not seen us yet, so there is a chance.',
    ],
    ['Воргул написал, что мы «милые». Это нельзя оставлять.', 'Vorgul called us “sweet” in print. This cannot stand.'],
    ['К ложе критика. Помидоры у меня.', 'To the critic’s box. I have the tomatoes.'],
  ),
  ...all(
    'push',
    ['Толкаем линию. Локти внутрь.', 'Pushing the lane. Elbows in.'],
    ['Кордебалет, вперёд! Я в середине!', 'Corps de ballet, forward! I take the centre!'],
    ['Ломаем декорации! Всегда мечтала!', 'Smash the scenery! I’ve always dreamt of this!'],
    ['За мной! Или передо мной, так даже лучше.', 'Follow me! Or go first, even better.'],
    ['Идём дружно, как на банкет.', 'Together now, as if to a banquet.'],
  ),
  ...all(
    'tower',
    ['Минус башня. Вид стал лучше.', 'One tower less. The view has improved.'],
    ['Ах, какой обвал! Бис!', 'Oh, what a collapse! Encore!'],
    ['Архитектор плакал. Он и строил плача.', 'The architect wept. He wept while building it, too.'],
  ),
  ...all(
    'lostTower',
    ['Это была моя любимая башня.', 'That was my favourite tower.'],
    ['Кто охранял? А, я.', 'Who guarded it? Oh. I did.'],
    ['Ничего, она портила фасад.', 'Never mind, it spoiled the façade.'],
  ),
  ...all(
    'win',
    ['На поклон! Не толкаться!', 'Take your bows! No pushing!'],
    ['Хорошо сыграли. Я особенно.', 'Well played. Me above all.'],
    ['Запомните этот день. И мой профиль.', 'Remember this day. And my profile.'],
  ),
  ...all(
    'loss',
    ['Хорошая игра. Чужая.', 'Good game. Theirs.'],
    ['Публика не доросла.', 'The audience is not ready for us.'],
    ['Моя роль удалась, это видно по остальным.', 'I was splendid. One could tell by the others.'],
  ),
  ...all(
    'voteYes',
    ['Я за. Макияж потёк.', 'Yes. My make-up has run.'],
    ['За. У меня такси.', 'Yes. My cab is here.'],
    ['Сдаёмся, пока это выглядит как решение.', 'Let us give up while it still looks like a decision.'],
    ['За. Мой кристалл смотрит на меня с укором.', 'Yes. My crystal is giving me a look.'],
    ['Уйдём красиво. Хоть что-то.', 'Let’s at least leave in style.'],
    ['За. Отец говорил: учись на зубного.', 'Yes. Father always said: be a dentist.'],
  ),
  ...all(
    'voteNo',
    ['Против. На мне новая шляпа.', 'No. I’m wearing a new hat.'],
    ['Нет. Меня ещё не все видели.', 'No. Not everybody has seen me yet.'],
    ['Против. Дома скучно, там одно зеркало.', 'No. Home is dull, there’s only one mirror.'],
    ['Нет! У меня почти готов веер!', 'No! My second fan is nearly finished!'],
    ['НЕТ! Я ещё не пела!', 'NO! I have not sung yet!'],
  ),
  ...all(
    'answer',
    ['Вы это мне или зеркалу?', 'Are you talking to me or to the mirror?'],
    ['Пишите разборчивее, я в парике.', 'Write more clearly, I am in a wig.'],
    ['Согласен с первой половиной.', 'I agree with the first half.'],
    ['Учту. Нет.', 'Noted. No.'],
    ['Это цитата? Звучит как цитата.', 'Is that a quotation? It sounds like one.'],
    ['Тише, тут акустика.', 'Hush, the acoustics.'],
    ['Прекрасно сказано. О чём?', 'Beautifully put. About what?'],
    ['Сейчас допишу вас в мемуары.', 'I am putting you into my memoirs.'],
  ),
  ...all(
    'coming',
    ['Иду. Шнурую корсет и иду.', 'I’m lacing my corset, and then I’m coming.'],
    ['Уже выхожу. Из зеркала.', 'I am leaving. The mirror, that is.'],
    ['Хорошо, но я буду вздыхать.', 'Very well, but I shall sigh.'],
    ['Бегу. На каблуках это засчитывается вдвое.', 'Running. In heels it counts double.'],
  ),
  ...all(
    'quarrel',
    ['Центр мой.', 'The middle is mine.'],
    ['Слово «центр» первым пришло мне. Мысленно.', 'I said “middle” first. In my mind.'],
    ['Вы в центре? В этих туфлях?!', 'You, in the middle? In those shoes?!'],
    ['В центре свет лучше. Мне он нужнее.', 'The light is better in the middle. I need it more.'],
    ['Давайте по алфавиту. Меня зовут А.', 'Let us go by the alphabet. My name is A.'],
    ['У меня уже табличка «Центр». С вензелями.', 'I have a sign that says “Middle”. With flourishes.'],
  ),
  ...all(
    'yield',
    ['Хорошо, я сверху. Но с обидой.', 'Very well, I go top. Offended.'],
    ['Пойду за кулисы. Там хотя бы слушают.', 'I’ll go backstage. At least they listen there.'],
    ['Снизу тоже люди. Наверное.', 'There are people at the bottom, too. Presumably.'],
    ['Ладно, берите. Фотографировать будут меня.', 'Fine, take it. They will photograph me anyway.'],
  ),
  // ── By who they are ──
  ...from('star', {
    start: [
      ['Вы не представились. И не надо.', 'You have not introduced yourselves. Do not.'],
      ['Камера — на меня, вы — фон.', 'Camera on me. You are the background.'],
    ],
    kill: [
      ['Ещё один умер от восторга.', 'Another one died of delight.'],
      ['Автографы после матча.', 'Autographs after the match.'],
      ['Меня нельзя победить, только пригласить.', 'I cannot be beaten. Only booked.'],
    ],
    death: [
      ['Это вы меня плохо оттенили.', 'You did not set me off properly.'],
      [
        'Передайте костюмеру: он уволен. Я тоже, на 20 секунд.',
        'Tell the dresser he is dismissed. So am I, for 20 seconds.',
      ],
    ],
    voteYes: [['Сдаёмся. Мой агент против, но он в зале.', 'Give up. My agent objects, but he is in the stalls.']],
    voteNo: [['Звёзды не сдаются. Они заходят.', 'Stars do not surrender. They set.']],
    help: [['Массовка! Ко мне!', 'Extras! To me!']],
    win: [['Я знала сценарий.', 'I had read the script.']],
    loss: [['В финале играли не по тексту.', 'The last act was not as written.']],
    answer: [['Вы кто? Нет, не отвечайте, я забуду.', 'Who are you? No, do not say, I shall forget.']],
  }),
  ...from('poet', {
    start: [
      ['Линия — строка. Мы — рифма. Башня — точка.', 'The lane is a line, we are the rhyme, the tower is a full stop.'],
    ],
    kill: [
      ['Он пал, как лист. Лист был в доспехах.', 'He fell like a leaf. The leaf was in armour.'],
      ['Строфа закрыта.', 'End of stanza.'],
      ['Рифма к «враг» — «овраг». Он там.', 'What rhymes with “foe”? “Below”. There he is.'],
    ],
    death: [
      ['О фонтан, ты снова ждёшь меня.', 'O fountain, again you wait for me.'],
      ['Лежу. Облака плывут. Одно похоже на башню.', 'Here I lie. Clouds pass. One of them looks like a tower.'],
    ],
    voteYes: [['Всё проходит. Проходим и мы.', 'All things pass. So shall we.']],
    voteNo: [['Ещё не дописан третий акт!', 'The third act is not written yet!']],
    help: [['Спешите, други! Ритм сбивается!', 'Make haste, friends! The metre fails!']],
    win: [['Занавес. Слёзы. Вечность. Перерыв.', 'Curtain. Tears. Eternity. Interval.']],
    loss: [['Поражение — победа, прочитанная с конца.', 'Defeat is victory read backwards.']],
    answer: [['Красиво. Украду.', 'Lovely. I shall steal it.']],
  }),
  ...from('gossip', {
    start: [
      ['Говорят, один из нас в накладных ресницах. Я знаю кто.', 'They say one of us wears false lashes. I know who.'],
    ],
    kill: [
      ['Упал! Прямо в вечернем! Завтра на первой полосе!', 'He fell! In evening dress! Front page tomorrow!'],
      ['Наш источник сообщает: он плакал.', 'A close friend reveals: he cried.'],
      ['А правда, что это была ВАША лучшая роль?', 'Is it true that this was your BEST part?'],
    ],
    death: [
      ['Меня не убили, я уехала на воды. С графом.', 'I wasn’t killed. I’m taking the waters. With a count.'],
      ['Это месть! Я про них такое напечатала!', 'Revenge! You should see what I printed about them!'],
    ],
    voteYes: [['За! Скандал продаётся лучше победы.', 'Yes! A scandal sells better than a victory.']],
    voteNo: [
      ['Ни за что! Я ещё не узнала, с кем приехала жаба!', 'Never! I haven’t found out whom the toad came with!'],
    ],
    help: [['На помощь! Я слишком много знаю!', 'Help! I know too much!']],
    win: [
      ['Победа! И угадайте, кто целовался за фонтаном!', 'Victory! And guess who was kissing behind the fountain!'],
    ],
    loss: [['Мы проиграли, но КАК на нас смотрели!', 'We lost, but HOW they looked at us!']],
    answer: [['Это можно цитировать? Поздно, уже в наборе.', 'May I quote that? Too late, it’s in print.']],
  }),
  ...from('aunt', {
    start: [
      ['Шапки все надели?', 'Has everybody got a hat on?'],
      ['Я пирожков взяла на пятерых.', 'I have brought pies for five.'],
    ],
    kill: [
      ['Говорила ему: не ходи без поклонников.', 'I told him: never without your admirers.'],
      ['Вот так, милый. Полежи.', 'There, dear. Have a lie-down.'],
      ['Вылитый племянник. Жалко даже.', 'The image of my nephew. Almost a pity.'],
    ],
    death: [
      ['Ничего, я посижу у фонтанчика.', 'Never mind, I’ll sit by the fountain.'],
      ['Молодёжь. Ни «здрасте», ни «извините».', 'Young people. No “hello”, no “sorry”.'],
    ],
    voteYes: [['Пойдёмте домой, деточки, суп стынет.', 'Come home, children, the soup is getting cold.']],
    voteNo: [['Бросать на полдороге? Не так вас растили.', 'Give up halfway? You were brought up better.']],
    help: [['Деточки, тут хулиганы!', 'Children, there are hooligans here!']],
    win: [['Умнички. Всем добавки.', 'Clever things. Second helpings for all.']],
    loss: [['Не плачьте, тушь потечёт. Ну вот, потекла.', 'Don’t cry, your mascara will run. There it goes.']],
    answer: [['Кушал сегодня?', 'Have you eaten today?']],
  }),
  ...from('rookie', {
    start: [
      ['Привет! А кто из них я?', 'Hi! Which one is me?'],
      ['Это та игра, где надо сажать морковь?', 'Is this the one where you plant carrots?'],
    ],
    kill: [
      ['Ой. Он упал. Извините!', 'Oh. He fell. Sorry!'],
      ['Я нажал всё сразу!', 'I pressed everything at once!'],
      ['Это хорошо или плохо?', 'Is that good or bad?'],
    ],
    death: [
      ['Почему всё серое?', 'Why is everything grey?'],
      ['А башни, оказывается, не мебель.', 'So towers aren’t furniture.'],
    ],
    voteYes: [['Я за! А за что?', 'Yes! To what?']],
    voteNo: [['Не надо, я только нашёл лавку!', 'Please no, I’ve just found the shop!']],
    help: [['Тут дядя с мечом, он со мной играет!', 'There’s a man with a sword, and he’s playing with me!']],
    win: [['Мы выиграли? А во что?', 'We won? At what?']],
    loss: [['А второй раунд когда?', 'When is the second round?']],
    answer: [['А как вы пишете буквы?', 'How do you make the letters?']],
  }),
  ...from('veteran', {
    start: [['В моё время линия была одна. И та в гору.', 'In my day there was one lane. Uphill.']],
    kill: [
      ['Сорок лет на сцене, рука помнит.', 'Forty years on stage. The hand remembers.'],
      ['Так играли в областном театре.', 'That’s how they did it in the provinces.'],
      ['Учись, пока я не задремал.', 'Learn, while I’m awake.'],
    ],
    death: [
      ['Падал и с бо́льших сцен.', 'I have fallen off larger stages.'],
      ['Спина. Не враг, а именно спина.', 'My back. Not the enemy. The back.'],
    ],
    voteYes: [['За. Внуки приехали.', 'Yes. The grandchildren have come.']],
    voteNo: [['Я пережил три режиссёра. Переживу и это.', 'I’ve outlived three directors. I’ll outlive this.']],
    help: [['Кто молодой, добежите за меня!', 'Somebody young, run for me!']],
    win: [['Вот. А говорили, на пенсию.', 'There. And they wanted to pension me off.']],
    loss: [['Проигрывал и лучше.', 'I’ve lost better than that.']],
    answer: [['Громче, я за кулисами.', 'Louder, I’m backstage.']],
  }),
];

// What those who come in hear, as far as the story has come.
import type { Script } from '../kit/records.ts';
import { arrivals } from '../kit/stage/arrivals.ts';
import type { Game } from '../kit/stage/game.ts';
import { lines } from '../kit/stage/lines.ts';
import { PAPERS, posted, waiting } from './story.ts';

/**
 * For the entry that greets a newcomer at any stage. It holds in every state, so it belongs at the
 * end of a room's list.
 */
const always = () => true;
/**
 * Compares the count with the list itself, so a paper added to PAPERS is waited for here without
 * another change. Both the office and the volcano depend on it.
 */
const allPosted = (g: Game) => posted(g) === PAPERS.length;

/**
 * Each room lists its scenes from the latest stage of the story to the earliest, because
 * conditions overlap: once the island is saved, earlier flags may still be set. A new scene goes
 * above those whose conditions remain true along with it. The office alone has no entry that holds
 * at all times, so in the opening state nothing there matches. Keys are unique across all rooms,
 * not just within one.
 */
export const arrive = arrivals({
  office: [
    {
      key: 'office.saved',
      // The same flag opens the list in the office, the street, the studio, the beach and the
      // triangle, so these rooms change together.
      when: ({ flags }) => flags.saved,
      say: lines`
        plimb: На коврике след от открытки! Она тут лежала!
        drovik: Она тут ляжет. Сегодня утром, если мы не опоздаем во вчера.
      `,
    },
    {
      key: 'office.posted',
      when: allPosted,
      say: lines`
        drovik: Коврик пустой, а по нему ходят трое: вчерашний я, вчерашний Плимб и чек.
        plimb: Я их слышу! Они шуршат и спорят, кто мы!
      `,
    },
    {
      key: 'office.fish',
      // Asks what is being carried and not a flag, so it turns false again when the fish is handed
      // over. With all papers posted as well, the entry above stands first.
      when: (g) => g.has('fish'),
      say: lines`
        plimb: Рыба, это наш дом! Это стол, это шкаф, это Дровик!
        fishv: Буль.
        drovik: Что она сказала?
        plimb: Что стол хороший!
      `,
    },
    {
      key: 'office.back',
      // Shares its flag with street.back: the return is told once upstairs and once outside, under
      // separate keys.
      when: ({ flags }) => flags.triOpen,
      say: lines`
        plimb: Мы дома! Всё как вчера!
        drovik: Тут и есть вчера. Часы спорят с календарём, я ставлю на часы.
      `,
    },
  ],
  street: [
    {
      key: 'street.saved',
      when: ({ flags }) => flags.saved,
      say: lines`
        nibbet: Слышали? С острова перестали жаловаться на шум. Теперь жалуются на тишину.
        drovik: Кто?
        nibbet: Один каменный. Подпись неразборчивая, начата давно.
      `,
    },
    {
      key: 'street.hand',
      // The flag that also opens cavern.down, so one deed is felt in two places.
      when: ({ flags }) => flags.ballDown,
      say: lines`
        nibbet: Странно. Рука перестала ныть. У отца ныла, у деда ныла. Думали, к деньгам.
      `,
    },
    {
      key: 'street.back',
      when: ({ flags }) => flags.triOpen,
      say: lines`
        nibbet: Вернулись?! А я уже продал ваши места. И ваши воспоминания. Выкупать будете?
        plimb: Оставьте себе! Мы ещё наделаем!
      `,
    },
    {
      key: 'street.mail',
      when: waiting,
      say: lines`
        plimb: Слышишь? У нас наверху что-то упало на коврик! Лёгкое и важное!
        drovik: Я только что сказал, что мне нужна бумага. Вслух. При свидетелях.
        plimb: Коврик подслушивал!
      `,
    },
    {
      key: 'street.first',
      when: always,
      // Written out as a generator because its length depends on the game. Plain entries give a
      // lines function, which is likewise called with g and yields a script.
      *say(g): Script {
        yield* lines`
          nibbet: Горящие туры! Тур «Туда»! Тур «Обратно»! Тур «Вы уже были, просто доплатите»!
          drovik: Дождь идёт снизу, лужи высыхают мокрыми. Кто-то потянул время не за тот конец.
        `(g);
        // Read only after the first two lines have been played, since a generator stops at each
        // yield. Without the postcard the scene ends there; with it two more lines follow, four in
        // all.
        if (g.flags.postcardGot)
          yield* lines`
            plimb: На открытке остров! Нам нужен корабль! У дяди Воттла в лавке есть, я видел! В бутылке!
            drovik: Лавка рядом. Начнём с малого.
          `(g);
      },
    },
  ],
  vottle: [
    {
      key: 'vottle.word',
      // A flag not yet set is undefined, which counts as no; nothing has to be set to false
      // beforehand.
      when: ({ flags }) => flags.receiptSent,
      say: lines`
        vottle: Слышали?! Касса мне ответила «не за что». Сама! Кто её научил?
        drovik: Вы. Через сто лет.
      `,
    },
    {
      key: 'vottle.first',
      when: always,
      say: lines`
        vottle: Тихо. Пришла жалоба на товар, которого я ещё не продал.
        drovik: Справедливая?
        vottle: Подробная. Я бы такой товар и сам не купил.
      `,
    },
  ],
  quenna: [
    {
      key: 'quenna.posted',
      when: ({ flags }) => flags.thanksSent,
      say: lines`
        quenna: Вы были у почтового ящика. От вас пахнет вчерашним вечером. Хороший был вечер, письмо пришло.
      `,
    },
    {
      key: 'quenna.first',
      when: always,
      say: lines`
        quenna: Вы опоздали. Нет, это я раньше. Входите, мы уже попрощались.
        plimb: До свидания, доктор! Здравствуйте!
      `,
    },
  ],
  gromble: [
    {
      key: 'gromble.saved',
      when: ({ flags }) => flags.saved,
      say: lines`
        gromble: Рыба вышла в эфир! Оттуда! Из-за спины у неё дымит! Какой свет, какая картинка!
        gromble: Молчит. Но как-то по-другому. Я сорок минут слушал. …Передайте, что программу можно не возвращать.
      `,
    },
    {
      key: 'gromble.empty',
      // Stays below gromble.saved, because using the order comes before the rescue and both flags
      // can then be true.
      when: ({ flags }) => flags.orderUsed,
      say: lines`
        gromble: Второй стул пустой! А рейтинг тот же! Значит, смотрели на стул!
      `,
    },
    {
      key: 'gromble.first',
      when: always,
      say: lines`
        gromble: Тишина в студии! …Рыба, это я не тебе, у тебя прекрасно.
        drovik: Розовая, в банке, на столе ведущего. На открытке она тоже есть. Счастливая.
      `,
    },
  ],
  beach: [
    {
      key: 'beach.saved',
      when: ({ flags }) => flags.saved,
      say: lines`
        billy: …а потом стало тихо. Всё. Я договорил и не знаю, что теперь делать с лицом.
        bernie: …улыбнись! Ха! Просто попробуй!
        billy: …вот.
        plimb: Он улыбнулся! Бровь сдвинулась! Левая! На волос!
      `,
    },
    {
      key: 'beach.fish',
      // Placed between the rescue and the first meeting: whoever brings the fish on a first visit
      // matches both this entry and the one below.
      when: (g) => g.has('fish'),
      say: lines`
        bernie: …это же она! Ха! Это… почему мне не смешно?
        billy: …потому что хорошо. Бывает и так. Мне рассказывали.
        fishv: Буль.
      `,
    },
    {
      key: 'beach22',
      when: always,
      say: lines`
        billy: …а потом пришли вы.
        drovik: Потом после чего?
        billy: …не помню. Начало было в прошлом веке.
        plimb: Они большие! Они лица! Они смотрят так, будто я опоздал! Я всегда опаздываю!
      `,
    },
  ],
  fountain: [
    {
      key: 'fountain.mort',
      when: ({ flags }) => flags.mortYes,
      say: lines`
        quenna22: Слышите третью голову? Говорит второй час. И я не знаю, чем кончится!
        gavelton22: Сударыня, судя по дыханию оратора, ничем. В этом и прелесть.
      `,
    },
    {
      key: 'fountain22',
      when: always,
      say: lines`
        plimb: Вода падает вверх! Она передумала!
        gavelton22: Прошу, сударь, за мной. Здесь порядок и одна персона. Персона это я, порядок тоже.
        drovik: Это лицо я видел. На деньгах или на развалинах.
      `,
    },
  ],
  cavern: [
    {
      key: 'cavern.down',
      when: ({ flags }) => flags.ballDown,
      say: lines`
        bnibbet22: Заходите! Смотрите, машу! Обеими! Этой здравствуйте, этой до свидания!
        mary22: Раз руки есть, помешай суп!
        bnibbet22: …Недолго музыка играла.
      `,
    },
    {
      key: 'cavern22',
      when: always,
      say: lines`
        mary22: Ноги! Вытри ноги! В пещеру, как к себе домой!
        bnibbet22: И не топать! Держу!
        plimb: Пахнет вкусно и страшно! Это мой любимый запах!
      `,
    },
  ],
  volcano: [
    {
      key: 'volcano.ready',
      // All three must hold: the fish in hand, each paper posted, the island not yet saved. With
      // two papers of three posted, or after the rescue, only the entry below matches, so this
      // hint is not given too early or too late.
      when: (g) => g.has('fish') && allPosted(g) && !g.flags.saved,
      say: lines`
        volcano: КТО ТАМ? …НЕТ. НЕ ГОВОРИТЕ. Я СТО ЛЕТ УГАДЫВАЮ НЕПРАВИЛЬНО.
        plimb: Дровик, поставь её скорее! Он закрыл глаза! У него нет глаз, а он закрыл!
      `,
    },
    {
      key: 'volcano22',
      when: always,
      *say(g): Script {
        // Set inside the script and not beside it, so the ground shakes when the scene starts
        // playing, just before the first line, and not when this table is built.
        g.fx.shake = 0.6;
        yield* lines`
          volcano: У-У-У…
          drovik: Не злится. Я слышал, как злятся. Это другое.
          plimb: Он плачет! Горячим!
          ggromble22: Билеты… А, не надо билетов. Постойте так. Ему приятно, когда стоят.
        `(g);
      },
    },
  ],
  triangle: [
    {
      key: 'triangle.saved',
      // Needs no check on the papers, for the flag alone marks the end of the story.
      when: ({ flags }) => flags.saved,
      say: lines`
        plimb: Ящик открыл щёлку! Как птенец!
        drovik: Он знает, что мы с открыткой. Он знал это вчера.
      `,
    },
    {
      key: 'triangle22',
      when: always,
      say: lines`
        drovik: Зонты, корабли, один вторник. Так вот где всё это.
        plimb: Мы пропали без вести! А у меня есть весть! Я тут!
        drovik: Почтовый ящик. «Вчера». Кажется, я знаю, кто нам пишет.
      `,
    },
  ],
});

// A detective and his rabbit look for whoever sends out tapes of happiness: point and click, a street, a dream, a studio.
import { addGame } from '#kits/games/desktop/add-game.ts';
import { icon } from './icon.ts';

/**
 * Importing this module registers nothing; the caller has to run `register`, which hands one
 * record to `addGame` and returns its result. Paired texts keep the order Russian first, English
 * second, and a swapped pair would still pass the type check because both halves are strings.
 */
export const register = () =>
  addGame({
    id: 'caseworks',
    title: 'Caseworks 101 Shockwire',
    icon,
    size: [960, 600],
    // The dynamic import leaves the game's code unloaded until `load` is called, while the icon
    // above is imported at once. `UI` is picked by name, so renaming that export in `ui.ts` breaks
    // this line.
    load: async () => (await import('./ui.ts')).UI,
    developer: ['Brindle & Daughters', 'Brindle & Daughters'],
    price: 14.95,
    genre: ['Приключение', 'Adventure'],
    about: [
      'НЕ СМОТРИТЕ ЭТУ КАССЕТУ. Бывший телеведущий рассылает счастье за сорок минут, бывшие дети ходят кругами и рекламируют его самого, а телефон сыскного бюро украла крыса.\nДетектив в шляпе и его восторженный напарник раскроют дело, если найдут сыр с дырками, справку о безумии и дуршлаг по размеру головы. Восемь мест, сотни ответов на вопрос «а что, если вот это вот сюда?». Игра на русском языке.',
      'DO NOT WATCH THIS TAPE. A forgotten television host mails out forty minutes of happiness, former children walk in circles advertising him, and a rat has stolen the telephone of the detective bureau.\nA detective in a hat and his delighted partner will close the case once they have cheese with holes, a certificate of madness and a colander that fits. Eight places, and hundreds of answers to "what if I use this on that?". In Russian.',
    ],
    shots: [
      ['Телефон зазвонил. Ответила крыса.', 'The telephone rang. A rat answered.'],
      ['Смотреть можно. Моргать по тарифу.', 'Looking is free. Blinking is charged.'],
      ['Три теста на безумие. Провалить надо все.', 'Three tests of madness. One must fail them all.'],
      [
        'В собственной голове тесно: там уже кто-то есть.',
        'It is crowded in one’s own head: somebody is already there.',
      ],
      ['Студия Мастера. Не садитесь.', "The Master's studio. Do not sit down."],
    ],
    sizeKB: 24_600,
  });

// A guru on the Moon has left nobody with a complaint: point and click, with a rabbit in three colours.
import { addGame } from '#kits/games/desktop/add-game.ts';
import { icon } from './icon.ts';

/**
 * Hands the game's entry to addGame; nothing is registered until this is called. Where a text
 * comes as a pair, Russian stands first and English second, and each pair in shots describes one
 * picture, so keep both halves together and in that order. The id repeats the name of the folder.
 */
export const register = () =>
  addGame({
    id: 'caseworks106',
    title: 'Caseworks 106 Lunewick',
    icon,
    size: [960, 600],
    // The import sits inside the function, so the module with the game itself is requested only
    // when load is called, and registering costs no more than the icon and these texts. That
    // module must go on exporting UI under this name; a failed import rejects the promise that
    // load returns.
    load: async () => (await import('./ui.ts')).UI,
    developer: ['Brindle & Daughters', 'Brindle & Daughters'],
    price: 14.95,
    genre: ['Приключение', 'Adventure'],
    about: [
      'С Луны вещает гуру, и на Земле кончились жалобы. Ограбленный несёт грабителю пирог, полиция дышит в стеклянном пузыре, а детектив в шляпе единственный, кому от этого нехорошо.\nЧтобы войти к гуру, нужно проиграть телефону, разогреть сердце в микроволновке и поговорить с королевой, не сказав «я». А потом белый кролик пройдёт сквозь кристалл и выйдет тремя: злым, голодным и лежачим. Каждого придётся уговаривать домой отдельно. Финал первого сезона, четыре фокуса, одна пила. Игра на русском языке.',
      'A guru broadcasts from the Moon, and the Earth has run out of complaints. The robbed bring pies to their robbers, the police breathe in a bubble of glass, and only the detective in the hat does not feel good about it.\nTo see the guru one has to lose to a telephone, warm one’s heart in a microwave oven, and talk to a queen without ever saying “I”. Then a white rabbit walks through a crystal and comes out as three: an angry, a hungry and a lying one, and each must be talked home by itself. The end of the first season, four conjuring tricks, one saw. In Russian.',
    ],
    shots: [
      ['Луна. Вход с красного уровня.', 'The Moon. Red level and above.'],
      ['Телефон не хочет выигрывать. Заставьте.', 'The telephone does not want to win. Make it.'],
      ['Белый входит, цветные выходят.', 'White goes in, colours come out.'],
      ['Аппетит напарника. Без напарника.', 'The partner’s appetite, without the partner.'],
      ['Все улыбаются. Пора беспокоиться.', 'Everybody smiles. Time to worry.'],
      ['Номер первый. Доброволец согласен.', 'Act one. The volunteer agrees.'],
    ],
    sizeKB: 29_700,
  });

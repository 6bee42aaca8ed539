// The street stands there twice, once inside the net: point and click, with goggles, settings and a green host.
import { addGame } from '#kits/games/desktop/add-game.ts';
import { icon } from './icon.ts';

/**
 * Importing the module adds nothing by itself: the entry is made when register is called, and
 * whatever addGame returns is handed back. Where a text comes as a pair, as in genre, about and
 * the shots, the Russian stands first and the English second, so a new pair has to keep that order
 * or the languages change places.
 */
export const register = () =>
  addGame({
    id: 'caseworks105',
    title: 'Caseworks 105 Glasswake',
    icon,
    size: [960, 600],
    // The import is dynamic, so this entry does not pull in ui.ts and what hangs on it until load
    // is called. The promise gives the UI export itself, and it rejects if the module fails to
    // load. A later call gets the same module again, since a module is evaluated once.
    load: async () => (await import('./ui.ts')).UI,
    developer: ['Brindle & Daughters', 'Brindle & Daughters'],
    price: 14.95,
    genre: ['Приключение', 'Adventure'],
    about: [
      'Город получил по почте очки и никуда не вышел. Теперь ваша улица стоит дважды: одна пыльная, другая версии 2.0, где всё блестит и хочет пароль. Там живёт Интернет. Он зелёный, у него бантик, и он не отпускает гостей.\nДетектив в шляпе и его напарник ходят между мирами, красят машину по буквам, отмывают нарисованный миллиард, проигрывают тётушке со сковородой и охотятся за насморком ручной работы. А когда пропадут картинки, останутся буквы. С ними тоже можно договориться. Игра на русском языке.',
      'The whole town has been sent goggles and has not come out since. Your street now stands there twice: once with dust, and once as version 2.0, where everything shines and wants a password. The Internet lives in it. It is green, it wears a bow, and it does not let its guests go home.\nA detective in a hat and his delighted partner walk between the worlds, paint a car letter by letter, launder a billion that is only drawn, lose to an aunt with a frying pan, and hunt for a hand-made cold. And when the pictures fail, the letters remain. One can talk to those, too. In Russian.',
    ],
    shots: [
      ['Улица 2.0. Музыка как в лифте.', 'Street 2.0. The music of a lift.'],
      ['Полиция в банках. Это настройки.', 'The police in jars. They are the settings.'],
      ['Тётушка ходит первой.', 'The aunt moves first.'],
      ['Миллиард течёт. Лишь бы мимо налоговой.', 'A billion flows. Past the tax office, one hopes.'],
      ['Огненная стена читает по слогам.', 'The firewall spells everything out.'],
      ['Интернет дома. Гостей: двое.', 'The Internet at home. Guests: two.'],
    ],
    sizeKB: 33_100,
  });

// A shooter in ten levels of a haunted works: monsters who were miners, keys, secrets, a map, and a chief who can be spared.
import { addGame } from '#kits/games/desktop/add-game.ts';
import { icon } from './icon.ts';

export const register = () =>
  addGame({
    id: 'gravemark',
    title: 'Gravemark 98',
    icon,
    size: [640, 480],
    page: { bar: 'GRAVEMARK 98' },
    load: async () => (await import('./game.ts')).Gravemark.UI,
    developer: ['Ночная смена', 'Night Shift'],
    price: 12.95,
    genre: ['Боевик', 'Action'],
    about: [
      'ОНИ НЕ ВЕРНУЛИСЬ СО СМЕНЫ! ТЕПЕРЬ ВНИЗ ИДЁШЬ ТЫ!\nДесять уровней под землёй! Тринадцать чудовищ, и каждое когда-то звали по имени! Девять орудий смерти! Лампы, которые гаснут, КОГДА ТЫ ПОД НИМИ! Закрой дверь: они слышат выстрел. Закрой вторую: они слышат, как ты дышишь! Не играть одному! НЕ ИГРАТЬ НОЧЬЮ! НЕ ОБОРАЧИВАТЬСЯ!',
      'THEY NEVER CAME BACK FROM THE NIGHT SHIFT! NOW YOU ARE GOING DOWN!\nTen levels underground! Thirteen monsters, and each of them once had a name! Nine instruments of death! Lamps that go out WHEN YOU STAND UNDER THEM! Shut the door: they hear the gun. Shut the next one: they hear you breathe! Do not play alone! DO NOT PLAY AT NIGHT! DO NOT LOOK ROUND!',
    ],
    shots: [
      ['ПРОХОДНАЯ! Сюда входят все!', 'THE GATEHOUSE! Everybody comes in this way!'],
      ['СТОЛОВАЯ! Повар спрашивает, КТО НА УЖИН!', 'THE CANTEEN! The cook asks WHO IS FOR SUPPER!'],
      ['ЗАЛ ПОЧЁТА! Одна из статуй ДЫШИТ!', 'THE HALL OF HONOUR! One of the statues BREATHES!'],
      ['НАСОСНАЯ! Огонь по колено! По пояс! ПО ГОРЛО!', 'THE PUMPS! Fire to the knee! To the waist! TO THE THROAT!'],
      ['ДОМ ОТДЫХА! Отсюда не возвращаются ЗАГОРЕЛЫМИ!', 'THE HOLIDAY HOME! Nobody comes back WITH A TAN!'],
    ],
    targetExe: 'GRAVEMRK.EXE',
    sizeKB: 14_200,
  });

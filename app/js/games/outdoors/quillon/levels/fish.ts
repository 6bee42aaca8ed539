/** The twelve fish of the aquarium, in the order of its shelves. */
export const FISH = [
  { id: 'petal', name: 'Лепесток' },
  { id: 'comet', name: 'Комета' },
  { id: 'moor', name: 'Телескоп' },
  { id: 'bubble', name: 'Пузырчатая' },
  { id: 'pompom', name: 'Помпон' },
  { id: 'common', name: 'Простая' },
  { id: 'fantail', name: 'Веерохвост' },
  { id: 'lionhead', name: 'Львиноголовка' },
  { id: 'koi', name: 'Карп кои' },
  { id: 'veiltail', name: 'Вуалехвост' },
  { id: 'curled', name: 'Кудряшка' },
  { id: 'globe', name: 'Шарик' },
] as const;

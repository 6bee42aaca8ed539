/*
 * Holds the catalogue entry of one film: its texts in Russian and English, its sound, its still
 * times and the times at which its places begin. The English place names carry no ids, so position
 * alone ties them to the nine entries above: a place added or moved in one list must be added or
 * moved in the other. Places stand in rising time, from 0 to 195.3, within the duration of 200.
 */
import type { Clip } from '#kits/films/clip.ts';

export const clip: Clip = {
  id: 'sorvel',
  title: 'Не крути',
  band: 'Сорвел',
  credits: 'Средние волны, 612 кГц, 1999. Квартет и фортепиано.',
  about:
    'Съёмка велась внутри приёмника «Луговой-3», в промежутке между выходной лампой и катушкой контура, при температуре плюс сорок восемь. Пианист дважды терял сознание. Слушателей убедительно просим не вращать ручку настройки во время просмотра: ансамбль ещё там.',
  added: '22.12.1999',
  duration: 200,
  sound: 'content/poligon/sorvel.mp3',
  stills: [27, 188, 98.5],
  locations: [
    { id: 'field', name: 'Луг', at: 0 },
    { id: 'white', name: 'Белая студия', at: 34 },
    { id: 'lab', name: 'Ремонт ламп', at: 66.3 },
    { id: 'heap', name: 'Запчасти', at: 115 },
    { id: 'twins', name: 'Близняшки', at: 123.7 },
    { id: 'screens', name: 'Телевизоры', at: 145 },
    { id: 'studio', name: 'Внутри', at: 163.3 },
    { id: 'eye', name: 'Глаз', at: 181.4 },
    { id: 'plaster', name: 'Пластырь', at: 195.3 },
  ],
  english: {
    band: 'Sorvel',
    title: 'Don’t Touch That Dial',
    about:
      'Filmed inside a “Lugovoy-3” receiver, in the gap between the output valve and the coil of the tuned circuit, at a temperature of forty-eight degrees. The pianist fainted twice. Listeners are urgently requested not to turn the tuning knob while watching: the ensemble is still in there.',
    credits: 'Medium wave, 612 kHz, 1999. Quartet and piano.',
    locations: [
      'The meadow',
      'The white studio',
      'Valve repairs',
      'Spare parts',
      'The twins',
      'Televisions',
      'Inside',
      'The eye',
      'The plaster',
    ],
  },
  // The import runs only when this is called, so reading the entry does not pull in the drawing
  // code.
  load: async () => {
    const { film, music } = await import('./film.ts');
    return { film, music };
  },
};

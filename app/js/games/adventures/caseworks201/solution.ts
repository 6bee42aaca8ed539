import type { Solved } from '../kit/stage/trials.ts';
import type { Routes, Step } from '../kit/stage/walkthrough.ts';
import { frostledger } from './frostledger.ts';

const routes: Routes = {
  office: { street: 'door' },
  street: { office: 'officeDoor', vottle: 'shopDoor', gromble: 'studio', garage: 'garage', pole: 'car say pole' },
  vottle: { street: 'door' },
  gromble: { street: 'door' },
  garage: { street: 'door' },
  pole: { workshop: 'door', santa: 'window', past: 'past', street: 'car say street' },
  workshop: { pole: 'door', santa: 'stairs' },
  santa: { pole: 'window', workshop: 'door' },
  past: { pole: 'back' },
};

const gift = (flag: string, what: string) => `use machine\nsay to-${flag}\nsay give-${what}\nsay bye\n`;

/** From a face in the window to a label on a crate. */
const steps: readonly Step[] = [
  { name: 'the key', isDone: ({ f }) => f.introDone, deeds: 'at office\ntalk window\nuse window' },
  { name: 'a label', isDone: ({ f }) => f.labelRead, deeds: 'at office\nuse parcel\nparcel > radiator' },
  { name: 'a boxer', isDone: ({ f }) => f.bettyWound, deeds: 'key > betty' },
  { name: 'war', isDone: ({ f }) => f.warGot, deeds: 'at street\nreload\ntalk nibbet\nsay box\ndrive' },
  { name: 'a cold', isDone: ({ f }) => f.sick, deeds: 'at street\nuse icicles' },
  { name: 'plague', isDone: ({ f }) => f.plagueGot, deeds: 'at vottle\nplimb > vottle' },
  { name: 'hunger', isDone: ({ f }) => f.quizWon, deeds: 'at gromble\nreload\nuse desks\ndrive' },
  { name: 'a pursuit', isDone: ({ f }) => f.raceAsked, deeds: 'at garage\ntalk brommet\nsay case\nsay bye' },
  { name: 'death', isDone: ({ f }) => f.raceWon, deeds: 'at garage\nreload\nuse car\ndrive' },
  { name: 'a maze', isDone: ({ f }) => f.mazeGot, deeds: 'at office\ntalk window\nsay maze' },
  { name: 'the north', isDone: ({ f }) => f.poleSeen, deeds: 'at pole' },
  { name: 'a can', isDone: ({ f }) => f.canGot, deeds: 'at pole\nuse can' },
  { name: 'tears', isDone: ({ f }) => f.tears, deeds: 'at workshop\ncan > elf2' },
  { name: 'a way up', isDone: ({ f }) => f.topiary, deeds: 'at pole\ncan > bush' },
  { name: 'letters', isDone: ({ f }) => f.lettersRead, deeds: 'at santa\nlook letters' },
  { name: 'a record', isDone: ({ f }) => f.recordGot, deeds: 'at santa\nuse record' },
  {
    name: 'four riders',
    isDone: ({ f }) => f.warSet && f.hungerSet && f.plagueSet && f.deathSet,
    deeds: 'at pole\nat workshop\nwar > striped\nhunger > striped\nplague > striped\ndeath > striped',
  },
  { name: 'a guest', isDone: ({ f }) => f.demonOut, deeds: 'at workshop\nrecord > player\nuse player if !demonOut' },
  { name: 'a mother', isDone: ({ f }) => f.maryGot, deeds: 'at past\nmaze > hole\nuse tv if !tvOn\nuse hole' },
  { name: 'a winter', isDone: ({ f }) => f.snowGot, deeds: 'at pole\ntalk gpres\nuse snow' },
  { name: 'a nod', isDone: ({ f }) => f.futureSeen || f.giftPlimb, deeds: 'at pole\ntalk gfut' },
  {
    name: 'eight presents',
    isDone: ({ f }) => f.santaEvil,
    deeds: `at workshop
      mary > machine
      snow > machine
      ${gift('giftNibbet', 'mary')}
      ${gift('giftRoach', 'snow')}
      ${gift('giftPlimb', 'phone')}
      ${gift('giftQuenna', 'surprise')}
      ${gift('giftVottle', 'till')}
      ${gift('giftGromble', 'quiet')}
      ${gift('giftDorry', 'ladder')}
      ${gift('giftSanta', 'knee')}`,
  },
  { name: 'a repair', isDone: ({ f }) => f.santaUnder, deeds: 'at workshop\nreload\ntalk santa\nsay plane' },
  { name: 'little stars', isDone: ({ f }) => f.santaDizzy, deeds: 'at workshop\nreload\nuse plane' },
  { name: 'the fish', isDone: ({ f }) => f.santaDown, deeds: 'at workshop\nreload\nuse pounder' },
  { name: 'a question at last', isDone: ({ ended }) => ended, deeds: 'at workshop\nreload\nuse crate' },
];

export const solved: Solved = { ep: frostledger, routes, steps };

/*
 * Tells a walkthrough how to play the whole adventure from start to end. The routes say how to get
 * from one room to the next; the steps, in story order, each pair a list of deeds with a test on
 * the game's state that shows whether they worked. The tests read the same flags that the room
 * scripts set, and the deeds use the ids of their hotspots, items and dialogue options. Renaming
 * any of these in a room therefore means changing it here too.
 */
import type { Solved } from '../kit/stage/trials.ts';
import type { Routes, Step } from '../kit/stage/walkthrough.ts';
import { frostledger } from './frostledger.ts';

/**
 * From each room, the neighbours and the hotspot that leads there. Where a hotspot opens a talk,
 * the answer follows it: `car say pole`.
 */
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

/**
 * Walks the two-step menu of giftOptions: whom by flag, what by the wish's text, then out. So
 * gift('giftNibbet', 'mary') picks `to-giftNibbet` and `give-mary`.
 */
const gift = (flag: string, what: string) => `use machine\nsay to-${flag}\nsay give-${what}\nsay bye\n`;

/** From a face in the window to a label on a crate. */
const steps: readonly Step[] = [
  { name: 'the key', isDone: ({ flags }) => flags.introDone, deeds: 'at office\ntalk window\nuse window' },
  { name: 'a label', isDone: ({ flags }) => flags.labelRead, deeds: 'at office\nuse parcel\nparcel > radiator' },
  { name: 'a boxer', isDone: ({ flags }) => flags.bettyWound, deeds: 'key > betty' },
  { name: 'war', isDone: ({ flags }) => flags.warGot, deeds: 'at street\nreload\ntalk nibbet\nsay box\ndrive' },
  { name: 'a cold', isDone: ({ flags }) => flags.sick, deeds: 'at street\nuse icicles' },
  { name: 'plague', isDone: ({ flags }) => flags.plagueGot, deeds: 'at vottle\nplimb > vottle' },
  { name: 'hunger', isDone: ({ flags }) => flags.quizWon, deeds: 'at gromble\nreload\nuse desks\ndrive' },
  { name: 'a pursuit', isDone: ({ flags }) => flags.raceAsked, deeds: 'at garage\ntalk brommet\nsay case\nsay bye' },
  { name: 'death', isDone: ({ flags }) => flags.raceWon, deeds: 'at garage\nreload\nuse car\ndrive' },
  { name: 'a maze', isDone: ({ flags }) => flags.mazeGot, deeds: 'at office\ntalk window\nsay maze' },
  { name: 'the north', isDone: ({ flags }) => flags.poleSeen, deeds: 'at pole' },
  { name: 'a can', isDone: ({ flags }) => flags.canGot, deeds: 'at pole\nuse can' },
  { name: 'tears', isDone: ({ flags }) => flags.tears, deeds: 'at workshop\ncan > elf2' },
  { name: 'a way up', isDone: ({ flags }) => flags.topiary, deeds: 'at pole\ncan > bush' },
  { name: 'letters', isDone: ({ flags }) => flags.lettersRead, deeds: 'at santa\nlook letters' },
  { name: 'a record', isDone: ({ flags }) => flags.recordGot, deeds: 'at santa\nuse record' },
  {
    name: 'four riders',
    // Asks for the four flags and not for an order, as the pole takes the horses in any.
    isDone: ({ flags }) => flags.warSet && flags.hungerSet && flags.plagueSet && flags.deathSet,
    deeds: 'at pole\nat workshop\nwar > striped\nhunger > striped\nplague > striped\ndeath > striped',
  },
  {
    name: 'a guest',
    // With all riders set, putting the record on starts the song at once. The second deed is for a
    // game in which it was already put on too early.
    isDone: ({ flags }) => flags.demonOut,
    deeds: 'at workshop\nrecord > player\nuse player if !demonOut',
  },
  { name: 'a mother', isDone: ({ flags }) => flags.maryGot, deeds: 'at past\nmaze > hole\nuse tv if !tvOn\nuse hole' },
  { name: 'a winter', isDone: ({ flags }) => flags.snowGot, deeds: 'at pole\ntalk gpres\nuse snow' },
  { name: 'a nod', isDone: ({ flags }) => flags.futureSeen || flags.giftPlimb, deeds: 'at pole\ntalk gfut' },
  {
    name: 'eight presents',
    // The mother and the snow go into the machine first, because their presents aren't offered
    // until then.
    isDone: ({ flags }) => flags.santaEvil,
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
  { name: 'a repair', isDone: ({ flags }) => flags.santaUnder, deeds: 'at workshop\nreload\ntalk santa\nsay plane' },
  { name: 'little stars', isDone: ({ flags }) => flags.santaDizzy, deeds: 'at workshop\nreload\nuse plane' },
  { name: 'the fish', isDone: ({ flags }) => flags.santaDown, deeds: 'at workshop\nreload\nuse pounder' },
  { name: 'a question at last', isDone: ({ ended }) => ended, deeds: 'at workshop\nreload\nuse crate' },
];

export const solved: Solved = { ep: frostledger, routes, steps };

/*
 * Describes one complete way through the episode, as data for a walker that plays it. The routes
 * say which thing leads from one room to the next, and the steps say what to do and how to tell
 * that it is done. A step's deeds are lines of a small language: go somewhere, use a thing, put
 * one thing on another, pick an answer. Its isDone looks at the state of the game and not at a
 * record of past deeds, so a result reached by another path counts as well.
 */
import type { Solved } from '../kit/stage/trials.ts';
import type { Routes, Step } from '../kit/stage/walkthrough.ts';
import { glasswake } from './glasswake.ts';
import { PLATE } from './paints.ts';

/**
 * From the room on the left to its neighbours, with the way out that leads to each. Skewbar to
 * quenna takes two hops: door to the street, then practiceDoor. Nothing here leads into roof2 or
 * site, they have only a way back, which is why the site is reached through drive().
 */
const routes: Routes = {
  office: { street: 'door', office2: 'hud' },
  street: { office: 'officeDoor', vottle: 'shopDoor', quenna: 'practiceDoor', skewbar: 'alley', street2: 'hud' },
  vottle: { street: 'door', vottle2: 'hud' },
  quenna: { street: 'door', quenna2: 'hud' },
  skewbar: { street: 'door' },
  office2: { street2: 'door', office: 'hud' },
  street2: { vottle2: 'shopDoor', street: 'hud' },
  vottle2: { street2: 'door', vottle: 'hud' },
  quenna2: { quenna: 'hud', street2: 'door' },
  roof2: { street2: 'down' },
  site: { street2: 'car' },
};

/** The sergeant comes back, from wherever somebody has put him. */
const fetch = 'at skewbar\nuse tessick if !has roach\nuse brommet if !has roach';
/**
 * The car asks where to go, so the destination is an answer in its dialogue: drive('site') ends
 * with the line 'say site'.
 */
const drive = (to: string) => `at street2\nreload\nuse car\nsay ${to}`;

/** The whole case, as the hint book tells it and a little more. */
const steps: readonly Step[] = [
  { name: 'a parcel', isDone: ({ flags }) => flags.goggles, deeds: 'at office\nuse parcel' },
  {
    name: 'four messages',
    isDone: ({ flags }) => flags.machineDone,
    deeds: 'at office\nuse machine\nuse machine\nuse machine\nuse machine',
  },
  { name: 'a doctor at war', isDone: ({ flags }) => flags.quennaSeen, deeds: 'at quenna\nuse computer' },
  {
    name: 'a glove',
    // Merely holding the glove is enough, and the two later flags keep the step done when the
    // glove is no longer carried.
    isDone: ({ flags, inv }) => flags.gloveTried || flags.quennaFree || (flags.gloveTaken && inv.includes('glove')),
    deeds: 'at office\nuse closet if !closetOpen\nuse glove',
  },
  {
    name: 'too short an arm',
    isDone: ({ flags }) => flags.gloveTried || flags.quennaFree,
    deeds: 'at quenna\nglove > quenna',
  },
  {
    name: 'a slime',
    isDone: ({ flags, inv }) => flags.sword2Got || inv.includes('slime'),
    deeds: 'at vottle2\nreload\nuse blup\nuse slime\nsay defend\nsay attack',
  },
  {
    name: 'no weight',
    // bugOn holds one bearer at a time, so moving the roach on to brommet makes the second test
    // false. sword2Got keeps the step finished after that.
    isDone: ({ flags }) => flags.sword2Got || flags.bugOn === 'tessick',
    deeds: `${fetch}\nroach > tessick`,
  },
  { name: 'a sword', isDone: ({ flags }) => flags.sword2Got, deeds: 'at street2\nuse sword\nreload\nslime > hilt' },
  { name: 'her own level', isDone: ({ flags }) => flags.quennaFree, deeds: 'at quenna\nsword2 > quenna' },
  {
    name: 'a patient',
    isDone: ({ flags }) => flags.plan && flags.knowSite,
    deeds: 'at quenna\ntalk quenna\nsay net\nsay bye',
  },
  {
    name: 'three times smaller',
    // The same deed, roach on brommet, serves here and in the step that wants him flat, and only
    // flags.size tells the two results apart. Once coinHole is set his size no longer matters
    // here.
    isDone: ({ flags }) => flags.coinHole || (flags.bugOn === 'brommet' && flags.size === 'small'),
    deeds: `${fetch}\nroach > brommet`,
  },
  { name: 'a coin', isDone: ({ flags }) => flags.coinHole, deeds: 'at office\nat office2\nuse hole' },
  { name: 'it rings', isDone: ({ flags }) => flags.vottleOut, deeds: 'at vottle\nat vottle2\ncoin > elf' },
  { name: 'a bargain', isDone: ({ flags }) => flags.deal, deeds: 'at vottle\ntalk vottle\nsay deal\nsay bye' },
  {
    name: 'nobody there',
    isDone: ({ flags }) => flags.binocTaken,
    deeds: 'at vottle\ntalk vottle\nsay behind\nuse binocs',
  },
  {
    name: 'four dots',
    isDone: ({ flags }) => flags.knowPass || flags.paid,
    deeds: 'at vottle\ntalk vottle\nsay behind\nbinoc > vottle',
  },
  {
    name: 'as flat as a letter',
    isDone: ({ flags }) => flags.knowBank || (flags.bugOn === 'brommet' && flags.size === 'flat'),
    deeds: `${fetch}\nroach > brommet`,
  },
  {
    name: 'behind the advertisement',
    isDone: ({ flags }) => flags.knowBank,
    deeds: 'at street\nat street2\nuse bankAd',
  },
  { name: 'himself again', isDone: ({ inv, flags }) => inv.includes('roach') || flags.infected, deeds: fetch },
  {
    name: 'cast iron',
    isDone: ({ flags }) => flags.auntieLost || flags.auntieGone,
    deeds: 'at street2\ntalk auntie\nsay wait',
  },
  { name: 'a plug', isDone: ({ flags }) => flags.jackTaken || flags.auntieGone, deeds: 'at street\nuse plug' },
  {
    name: 'a hug',
    isDone: ({ flags }) => flags.auntieGone,
    deeds: 'at street2\nreload\nuse auntie\nsay wait\nsay plimb',
  },
  { name: 'a billion', isDone: ({ flags }) => flags.paid, deeds: `${fetch}\n${drive('bank')}\ndrive` },
  { name: 'a cold', isDone: ({ flags }) => flags.coldGot, deeds: 'at vottle\nat street\nat vottle' },
  { name: 'a cannon', isDone: ({ flags }) => flags.cannonTaken, deeds: 'at vottle\nuse nibbet\nuse nibbet' },
  {
    name: 'well loaded',
    isDone: ({ flags }) => flags.loaded || flags.infected,
    deeds: 'hanky > cannon',
  },
  {
    name: 'a name in three colours',
    // The three answers choose one paint for each letter of the car, and the letters together must
    // equal PLATE. After the infection the step counts as done whatever colour the car has.
    isDone: ({ flags }) => flags.car === PLATE || flags.infected,
    deeds: `${fetch}\nat street2\nuse cans\nsay c5\nsay c0\nsay c6`,
  },
  {
    name: 'one button',
    isDone: ({ flags }) => flags.popOff || flags.infected,
    deeds: 'at skewbar\nuse vessin if !popOff',
  },
  {
    name: 'a nose',
    // Loads the cannon again only if that is still to be done, so the step doesn't depend on the
    // earlier loading.
    isDone: ({ flags }) => flags.infected,
    deeds: `hanky > cannon if !loaded\n${drive('site')}\nreload\ncannon > internet`,
  },
  {
    name: 'the last jar',
    isDone: ({ inv }) => inv.includes('jam'),
    deeds: 'at street2\nat street\nat vottle\ntalk vottle\nsay jam\nsay bye',
  },
  {
    name: 'with a spoon',
    // Paints the car once more before driving, because the painting step passes on infected alone
    // and so promises nothing about the plate.
    isDone: ({ ended }) => ended,
    deeds: `${fetch}\nat street2\nuse cans\nsay c5\nsay c0\nsay c6\n${drive('site')}\nreload\njam > internet\ndrive`,
  },
];

export const solved: Solved = { ep: glasswake, routes, steps };

/*
 * Describes how to finish the case as data: a map of exits between rooms and an ordered list of
 * steps. Each step pairs a goal, tested by isDone on the game state, with deeds, one command per
 * line. The ids in the deeds are those of objects, items, actors and dialogue options, so renaming
 * an option in talks.ts breaks the matching "say" line here. Conditions after "if" let a step be
 * picked up half done.
 */
import type { Solved } from '../kit/stage/trials.ts';
import type { Routes, Step } from '../kit/stage/walkthrough.ts';
import { shockwire } from './shockwire.ts';

/**
 * Outer keys are the room being left, inner keys the neighbour, and values the object that leads
 * there. Going from office to homegate takes two hops, door to the street and then car. Nothing
 * here leads into dreamtest, which is entered through the doctor's test; only its way out is
 * listed.
 */
const routes: Routes = {
  office: { street: 'door' },
  street: { office: 'officeDoor', vottle: 'shopDoor', quenna: 'practiceDoor', homegate: 'car' },
  vottle: { street: 'door' },
  quenna: { street: 'door' },
  homegate: { street: 'car', studio: 'gate' },
  dreamtest: { quenna: 'door' },
};

/** The whole case, as the hint books tell it and a little more. */
const steps: readonly Step[] = [
  {
    name: 'the telephone',
    // Nibbet trades the telephone for cheese with holes, so the pile is shot before a piece is
    // taken. A bare name such as closetOpen tests a flag, while "has swiss" tests the inventory.
    isDone: ({ flags }) => flags.caseOpen,
    deeds: `
      use closet if !closetOpen
      gun > cheesePile if !cheeseShot
      use cheesePile if !has swiss
      swiss > hole`,
  },
  { name: 'the hanger', isDone: ({ flags }) => flags.hangerTaken, deeds: 'at office\nuse hanger' },
  { name: 'the glove', isDone: ({ flags }) => flags.carOpen, deeds: 'at street\nhanger > car' },
  {
    name: 'Ofrey',
    // Order matters: Ofrey says he paints at this wall while the portrait is pretty, so Plimb
    // spoils it first and the ball is thrown from the office window afterwards.
    isDone: ({ flags }) => flags.ofreyCured,
    deeds: `
      at street
      plimb > wallRight if !graffitiRuined
      at vottle if !has ball
      use bargains if !has ball
      at office
      ball > window`,
  },
  {
    name: 'Zenock',
    // The cheese must be in the basket before the fright, because Zenock lifts the basket over his
    // head when startled. Plimb waiting in the toilet supplies the fright.
    isDone: ({ flags }) => flags.zenockCured,
    deeds: `
      at vottle
      use cheese if !cheeseInBasket
      cheese > zenock if !cheeseInBasket
      plimb > toilet if !plimbInToilet
      use toilet`,
  },
  {
    name: 'the tape',
    isDone: ({ flags }) => flags.tapeWatched,
    deeds: `
      at vottle if !tapeInVcr
      use tapes if !tapeInVcr
      at office
      tape > vcr
      use tv if tapeInVcr`,
  },
  { name: 'ten thousand', isDone: ({ flags }) => flags.prizeWon, deeds: 'at office\nuse phone\nsay prize\nsay bye' },
  {
    name: 'the doctor in the cupboard',
    // The tape may still sit in the recorder after being watched, so it is fetched from the office
    // before it can be shown to Tollup.
    isDone: ({ flags }) => flags.quennaFree,
    deeds: `
      at office if tapeInVcr
      use vcr if tapeInVcr
      at quenna
      tape > tollup
      hanger > cupboard`,
  },
  { name: 'the launcher', isDone: ({ flags }) => flags.launcherBought, deeds: 'at vottle\ncash > vottle' },
  {
    name: 'Tollup',
    isDone: ({ flags }) => flags.tollupCured,
    deeds: 'at quenna\nlauncher > tollup if !tollupGassed\nglove > tollup',
  },
  { name: 'the van', isDone: ({ flags }) => flags.homeKnown, deeds: 'at street\ndrive' },
  {
    name: 'a form',
    // Holding the form is enough, and formSigned keeps the step done once the signed version has
    // taken over.
    isDone: ({ inv, flags }) => inv.includes('form') || flags.formSigned,
    deeds: 'at homegate\nuse formbox',
  },
  {
    name: 'words',
    isDone: ({ flags }) => flags.assocDone || flags.formSigned,
    deeds: `
      at quenna
      talk quenna
      say test
      say show
      gun > quenna
      say show
      plimb > quenna
      say show
      glove > quenna
      say show
      form > quenna`,
  },
  {
    name: 'blots',
    isDone: ({ flags }) => flags.blotsDone || flags.formSigned,
    deeds: 'at quenna\ntalk quenna\nsay test\nsay b0\nsay b0\nsay b2\nsay b1\nsay b3',
  },
  {
    name: 'a dream for the doctor',
    isDone: ({ flags }) => flags.formSigned,
    deeds: `
      at quenna
      talk quenna
      say test
      use who
      use who
      use box
      use box
      exit door`,
  },
  { name: 'the gate', isDone: ({ flags }) => flags.gateOpen, deeds: 'at homegate\nformok > monkey' },
  {
    name: 'the first visit',
    isDone: ({ flags }) => flags.drovikHypno || flags.drovikCured,
    deeds: 'at homegate\nexit gate',
  },
  {
    name: 'a blow',
    // Arriving in the dream completes this step. Since roomId changes again on leaving,
    // drovikCured is what keeps it complete afterwards.
    isDone: ({ flags, roomId }) => roomId === 'dream' || flags.drovikCured,
    deeds: 'at vottle\ntalk vottle\nuse cheese\nuse toilet',
  },
  {
    name: 'the dream',
    isDone: ({ flags }) => flags.drovikCured,
    deeds: `
      use lightSwitch
      use antenna
      use closet if !dCloset
      use pump
      pump > nibbet
      gun > sign
      use head
      plimbhead > bplimb`,
  },
  {
    name: 'a helmet',
    // The hanger is an ingredient here, so a player who never took it is sent to the office first;
    // with hangerTaken set, the deeds begin at the shop.
    isDone: ({ inv }) => inv.includes('helmet'),
    deeds: `
      at office if !hangerTaken
      use hanger if !hangerTaken
      at vottle
      use pasta
      hanger > colander`,
  },
  { name: 'the second visit', isDone: ({ flags }) => flags.finale, deeds: 'at homegate\nexit gate' },
  {
    name: 'orders for the wrong people',
    isDone: ({ flags }) => flags.cornered,
    deeds: `
      talk ofrey
      say zenock
      say camera
      say tollup
      say remote
      say ofrey
      say cage`,
  },
  { name: 'the last tape', isDone: ({ ended }) => ended, deeds: 'use pile\ntape > recorder' },
];

export const solved: Solved = { ep: shockwire, routes, steps };

/*
 * Describes how to play the case from start to end, as data for the walkthrough kit. Each step
 * pairs a test on the game state with deeds, one per line, and `routes` tells how to get from room
 * to room. The order matters, since later deeds need flags or items that earlier steps bring.
 * Words after `say` are option ids from the conversations, so renaming an id there breaks the step
 * here.
 */
import type { Solved } from '../kit/stage/trials.ts';
import type { Routes, Step } from '../kit/stage/walkthrough.ts';
import { oathbreak } from './oathbreak.ts';

/**
 * Each room maps its neighbours to the thing that leads there. Going from the street to the oval
 * takes two hops: `car` to the lawn, then `door`.
 */
const routes: Routes = {
  office: { street: 'door' },
  street: { office: 'officeDoor', vottle: 'shopDoor', quenna: 'practiceDoor', lawn: 'car' },
  vottle: { street: 'door' },
  quenna: { street: 'door' },
  lawn: { street: 'car', oval: 'door' },
  oval: { lawn: 'exit', warroom: 'warDoor' },
  warroom: { oval: 'exit' },
};

/** The whole case, as the hint book tells it and a little more. */
const steps: readonly Step[] = [
  { name: 'a number', isDone: ({ flags }) => flags.knowNumber, deeds: 'at lawn\nlook booth' },
  {
    name: 'please hold',
    // `puppetDown` also counts as done, because the phone's `booth` option disappears once it is
    // set and these deeds could no longer be played.
    isDone: ({ flags }) => flags.harnicHold || flags.puppetDown,
    deeds: 'at office\nuse phone\nsay booth\nsay matter\nsay connect\nsay hold',
  },
  { name: 'the president agrees', isDone: ({ flags }) => flags.presMet, deeds: 'at oval' },
  { name: 'a governor', isDone: ({ flags }) => flags.zenockIn || flags.puppetDown, deeds: 'at oval\nat lawn' },
  {
    name: 'four messages',
    isDone: ({ flags }) => flags.machineDone,
    deeds: 'at office\nuse machine\nuse machine\nuse machine\nuse machine',
  },
  {
    name: 'a glove',
    // The `if !closetOpen` condition skips the closet when it is already open, so the deeds work
    // from either state.
    isDone: ({ flags }) => flags.gloveTaken,
    deeds: 'at office\nuse closet if !closetOpen\nuse glove',
  },
  {
    name: 'one cent',
    // `say cent` is offered only with `zenockIn` and `machineDone` set, so this step has to follow
    // the governor and the four messages.
    isDone: ({ flags }) => flags.pabbetOut || flags.puppetDown,
    deeds: 'at oval\ntalk pabbet\nsay cent',
  },
  { name: 'the cure', isDone: ({ flags }) => flags.puppetDown, deeds: 'at oval\nglove > pres' },
  { name: 'the head of state', isDone: ({ flags }) => flags.headTaken, deeds: 'use head' },
  {
    name: 'a country without a head',
    isDone: ({ flags }) => flags.election,
    deeds: 'at office\nuse closet if !closetOpen\nhead > closet',
  },
  {
    name: 'who he is',
    isDone: ({ flags }) => flags.saidWho,
    deeds: 'at lawn\nuse cardStand\ntalk gavelton\nsay who\nsay bye',
  },
  {
    name: 'a poster',
    // Holding the poster is not the only proof: it is used up on the way to `saidArmy`, and the
    // flags keep the step done after it has left the inventory.
    isDone: ({ flags, inv }) => flags.saidArmy || flags.posterTaken || inv.includes('poster'),
    deeds: 'at street\nuse poster',
  },
  {
    name: 'a sign, while nobody minds it',
    // He is sent away twice with a reload between, so the sign is tried after a reload and again
    // straight after he vanishes.
    isDone: ({ flags }) => flags.deliveryTaken,
    deeds: 'at street\ntalk oddrick\nsay vanish\nreload\nuse sign\ntalk oddrick\nsay vanish\nuse sign',
  },
  {
    name: 'a flyer',
    isDone: ({ flags, inv }) => flags.saidTerm || flags.flyerTaken || inv.includes('flyer'),
    deeds: 'at lawn\nuse flyers',
  },
  {
    name: 'he needs her',
    // The poster goes on the stand only if it is held, and the stand is used again only if the
    // talk has not yet brought `saidArmy`.
    isDone: ({ flags }) => flags.saidArmy,
    deeds: 'at lawn\nposter > cardStand if has poster\ntalk gavelton\nsay army\nsay bye\nuse cardStand if !saidArmy',
  },
  {
    name: 'where he waits',
    isDone: ({ flags }) => flags.saidRoads,
    deeds:
      'at lawn\ndelivery > cardStand if has delivery\ntalk gavelton\nsay roads\nsay bye\nuse cardStand if !saidRoads',
  },
  {
    name: 'for how long',
    isDone: ({ flags }) => flags.saidTerm,
    deeds: 'at lawn\nflyer > cardStand if has flyer\ntalk gavelton\nsay term\nsay bye\nuse cardStand if !saidTerm',
  },
  {
    name: 'a call that says yes',
    // The four answers repeat what the statue said in the earlier steps, in the same order: who,
    // army, roads, term.
    isDone: ({ flags }) => flags.elected,
    deeds: 'at office\nuse phone\nsay quenna\nsay who\nsay army\nsay roads\nsay term',
  },
  {
    name: 'a picture of a door',
    isDone: ({ flags }) => flags.harnicGone,
    deeds: 'at oval\ntalk harnic\nsay war\nsay war',
  },
  {
    name: 'a ribbon',
    isDone: ({ flags, inv }) => flags.harnicSec || inv.includes('ribbon'),
    deeds: 'at oval\nuse ribbon',
  },
  { name: 'a secretary', isDone: ({ flags }) => flags.harnicSec, deeds: 'at oval\nribbon > harnic\nsay thursday' },
  { name: 'a forgotten friend', isDone: ({ flags }) => flags.war, deeds: 'at oval\nreload\nuse calendar\ndrive' },
  {
    name: 'two thousand years',
    isDone: ({ flags }) => flags.tikiDated,
    deeds: 'at quenna\ntalk quenna\nsay tiki\nsay bye',
  },
  {
    name: 'a holiday for the doctor',
    // Comes before the sausage is dated, since Quenna says the datomer will not stoop to meat
    // while she is there.
    isDone: ({ flags }) => flags.quennaGone,
    deeds: 'at oval\nreload\nuse budget\ndrive',
  },
  {
    name: 'an old sausage',
    isDone: ({ flags, inv }) => flags.weeniesDated || inv.includes('weenie'),
    deeds: 'at vottle\nuse weenies',
  },
  { name: 'how old', isDone: ({ flags }) => flags.weeniesDated, deeds: 'at quenna\nweenie > datomer' },
  { name: 'money for a dinosaur', isDone: ({ flags }) => flags.vottleFunded, deeds: 'at oval\nuse budget\ndrive' },
  { name: 'the truth', isDone: ({ flags }) => flags.serumGot, deeds: 'at vottle' },
  { name: 'an oath', isDone: ({ flags }) => flags.sworn, deeds: 'at warroom\nserum > console' },
  {
    name: 'four beacons',
    isDone: ({ flags }) => flags.knowBeacon || flags.beaconTaken,
    deeds: 'at warroom\nreload\nuse console\ndrive',
  },
  { name: 'the first one', isDone: ({ flags }) => flags.beaconTaken, deeds: 'at vottle\nuse priceSign' },
  { name: 'a mosquito', isDone: ({ flags }) => flags.beaconOn, deeds: 'at street\nreload\nuse car\ndrive' },
  { name: 'the button', isDone: ({ ended }) => ended, deeds: 'at warroom\nreload\nuse console\ndrive' },
];

export const solved: Solved = { ep: oathbreak, routes, steps };

/*
 * Builds data-blocks filled with starting values and keeps the count of their users. The block
 * makers hand a literal to `main.add`, which gives it a uid and a free name and puts it in its
 * kind's list, so a block belongs to the file from the moment it is made. Being listed is not
 * being used: `us` stays 0 until a reference is taken through `idUser`, except where a maker sets
 * it. Nested arrays and records are made anew on every call, so two blocks never share them.
 */
import { identity, type Vec3 } from '../math.ts';
import type { Main } from './main.ts';
import type {
  Camera,
  Id,
  Lamp,
  Material,
  Mesh,
  MTex,
  ObjectData,
  RenderSettings,
  Scene,
  SceneObject,
  Text,
  Texture,
  World,
} from './types.ts';

/** Takes one more user of a block: `object.data = idUser(mesh)`. */
export function idUser<T extends Id | null | undefined>(block: T): T {
  // Null and undefined pass straight through, so an optional reference can be wrapped without a
  // check, as `newObject` does with its `data`.
  if (block) block.us++;
  return block;
}

/** Gives a reference back. */
export function idUnlink(block: Id | null | undefined): void {
  // The count stops at 0, and a block that reaches 0 stays in its list: only `main.remove` takes
  // it out.
  if (block && block.us > 0) block.us--;
}

/**
 * Turns a spaced list of names into a record of booleans: `switches('blend real paper', ['real'])`
 * gives blend false, real true, paper false. `NoInfer` keeps `on` from widening `K`, so a wrong
 * name there fails to compile where the field's type lists its names. `names` is a plain string
 * behind a cast, so a misspelling in it goes unnoticed.
 */
const switches = <K extends string>(names: string, on: NoInfer<K>[] = []): Record<K, boolean> =>
  Object.fromEntries(names.split(' ').map((name) => [name, on.includes(name as K)])) as Record<K, boolean>;
/**
 * A function rather than a constant: with one shared array, a texture put into one material's slot
 * would show up in every other material, lamp and world.
 */
const noChannels = (): null[] => [null, null, null, null, null, null];

export const defaultRender = (): RenderSettings => ({
  xsch: 320,
  ysch: 256,
  xasp: 1,
  yasp: 1,
  size: 100,
  osa: 8,
  mode: switches(
    'shadow osa mblur panorama fields odd notimediff edge edgeShift edgeAll border extensions crop unified backbuf ftype gamma',
    ['gamma'],
  ),
  alphamode: 'sky',
  winpos: 4,
  rt: 0,
  framapto: 4,
  xparts: 1,
  yparts: 1,
  blurfac: 0.5,
  edgeint: 0,
  edgeR: 0,
  edgeG: 0,
  edgeB: 0,
  sfra: 1,
  efra: 250,
  frs_sec: 25,
  imtype: 'targa',
  planes: 'rgb',
  quality: 95,
  pic: '//render/',
  backbuf: '//',
  ftype: '//',
  dispwin: true,
  border: [0, 0, 1, 1],
  doSequence: false,
  maplen: 100,
  mapnew: 100,
});

/**
 * `us` is given here because `add` would otherwise start it at 0.
 */
export const newScene = (main: Main, name: string): Scene =>
  main.add('SC', name, {
    us: 1,
    bases: [],
    basact: null,
    lay: 1,
    layact: 1,
    cfra: 1,
    cursor: [0, 0, 0],
    camera: null,
    world: null,
    r: defaultRender(),
    radio: {},
  });

/** An object of its own; `addObject` of the object operations also puts it into the scene. */
export function newObject(main: Main, type: string, name: string, data: ObjectData | null = null): SceneObject {
  // Cameras and lamps look along their own -Z with Y up; other objects point Y forward with Z up.
  // `trackAxes` reads these two fields to aim an object.
  const looks = type === 'camera' || type === 'lamp';
  // The new object's own `us` is 0, though its data has already gained a user; whoever puts it
  // into a scene counts it. The `dloc`, `drot` and `dsize` offsets are added to the main values,
  // so zeros leave those as they are, even for `dsize`.
  return main.add('OB', name, {
    type,
    data: idUser(data),
    loc: [0, 0, 0],
    rot: [0, 0, 0],
    size: [1, 1, 1],
    dloc: [0, 0, 0],
    drot: [0, 0, 0],
    dsize: [0, 0, 0],
    obmat: identity(),
    parent: null,
    parentInv: identity(),
    track: null,
    trackaxis: looks ? '-Z' : 'Y',
    upaxis: looks ? 'Y' : 'Z',
    lay: 1,
    dt: 'shaded',
    dtx: switches('bounds axis name'),
    mats: [],
    colbits: 0,
    actcol: 0,
    ipo: null,
    gameflag: switches('actor dynamic'),
  });
}

export const newMesh = (main: Main, name: string): Mesh =>
  main.add('ME', name, {
    verts: [],
    faces: [],
    mats: [],
    stamp: 0,
    key: null,
    texspace: null,
    twoSided: true,
    subdiv: 1,
  });

export const newMaterial = (main: Main, name: string): Material =>
  main.add('MA', name, {
    r: 0.8,
    g: 0.8,
    b: 0.8,
    specr: 1,
    specg: 1,
    specb: 1,
    mirr: 1,
    mirg: 1,
    mirb: 1,
    ref: 0.8,
    spec: 0.5,
    hard: 50,
    alpha: 1,
    emit: 0,
    amb: 0.5,
    ang: 1,
    add: 0,
    zoffs: 0,
    mode: switches('traceable shadow shadeless wire halo vcolLight vcolPaint ztransp onlyshadow texface nomist env', [
      'traceable',
      'shadow',
    ]),
    haloSize: 0.5,
    mtex: noChannels(),
    texact: 0,
    ipo: null,
  });

/**
 * A plain record, not a data-block: it has no uid and is in no list. The texture's `us` is not
 * raised here.
 */
export const newMTex = (texture: Texture | null): MTex => ({
  tex: texture,
  texco: 'orco',
  mapto: switches('col nor csp cmir ref spec hard alpha emit', ['col']),
  blendtype: 'mix',
  r: 1,
  g: 0,
  b: 1,
  def_var: 1,
  colfac: 1,
  norfac: 0.5,
  varfac: 1,
  ofs: [0, 0, 0],
  size: [1, 1, 1],
  proj: [1, 2, 3],
  mapping: 'flat',
  stencil: false,
  neg: false,
  noRGB: false,
  object: null,
});

export const newTexture = (main: Main, name: string): Texture =>
  main.add('TE', name, {
    type: 'none',
    stype: 0,
    noisesize: 0.25,
    noisedepth: 2,
    noisetype: 'soft',
    turbul: 5,
    bright: 1,
    contrast: 1,
    rfac: 1,
    gfac: 1,
    bfac: 1,
    image: null,
    extend: 'repeat',
    xrepeat: 1,
    yrepeat: 1,
    crop: [0, 0, 1, 1],
    imaflag: switches('interpol mipmap usealpha calcalpha negalpha fields rot90 movie anti', ['interpol', 'mipmap']),
    colorband: null,
    useColorband: false,
    flipXY: false,
    frames: 0,
    offset: 0,
    fie_ima: 2,
    sfra: 1,
    len: 0,
    cyclic: false,
    filtersize: 1,
    ipo: null,
  });

export const newLamp = (main: Main, name: string): Lamp =>
  main.add('LA', name, {
    type: 'lamp',
    r: 1,
    g: 1,
    b: 1,
    energy: 1,
    dist: 20,
    spotsize: 45,
    spotblend: 0.15,
    haint: 1,
    quad1: 0,
    quad2: 1,
    mode: switches('shadow halo layer quad negative onlyshadow sphere square', ['shadow']),
    bufsize: 512,
    clipsta: 0.5,
    clipend: 40,
    samp: 3,
    bias: 1,
    soft: 3,
    buffers: 1,
    haloStep: 0,
    mtex: noChannels(),
    texact: 0,
    ipo: null,
  });

export const newCamera = (main: Main, name: string): Camera =>
  main.add('CA', name, {
    lens: 35,
    clipsta: 0.1,
    clipend: 100,
    drawsize: 0.5,
    ortho: false,
    showlimits: false,
    showmist: false,
    ipo: null,
  });

export const newWorld = (main: Main, name: string): World =>
  main.add('WO', name, {
    horr: 0.05,
    horg: 0.22,
    horb: 0.4,
    zenr: 0.1,
    zeng: 0.1,
    zenb: 0.4,
    ambr: 0,
    ambg: 0,
    ambb: 0,
    exposure: 1,
    grav: 9.8,
    skytype: switches('blend real paper'),
    mist: { on: false, type: 'quad', sta: 0, dist: 0, height: 0, intensity: 0 },
    stars: { on: false, size: 2, mindist: 0, dist: 15, colnoise: 0 },
    mtex: noChannels(),
    texact: 0,
    ipo: null,
  });

/**
 * Begins with one empty line instead of none, so that line index 0 exists.
 */
export const newText = (main: Main, name: string): Text =>
  main.add('TX', name, { us: 1, lines: [''], curl: 0, curc: 0, sell: 0, selc: 0, filename: '' });

/** A mesh from its points and faces, nothing selected. */
export function fillMesh(mesh: Mesh, points: readonly Vec3[], faces: readonly number[][]): Mesh {
  // Coordinates and corner lists are copied, so moving a vertex later cannot alter shared tables
  // such as `cubePoints`.
  mesh.verts = points.map((co) => ({ co: [...co], sel: false, hide: false }));
  mesh.faces = faces.map((v) => ({ v: [...v], mat: 0, smooth: false }));
  // Tells whoever compares `stamp` that the geometry is new.
  mesh.stamp++;
  return mesh;
}

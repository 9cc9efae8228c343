// A phone without a screen: runs a production bundle with the globals of Hermes and stand-ins for all that is native.
import { readFileSync } from 'node:fs';
import { installAnimations } from './animations.mjs';
import { createAnswers } from './answers.mjs';
import { createWorld } from './hermes.mjs';
import { createNativeModules } from './nativeModules.mjs';
import { createScreen } from './screen.mjs';

function timers() {
  const running = new Map();
  let last = 0;
  const starting =
    (schedule) =>
    (...given) => {
      running.set(++last, schedule(...given));
      return last;
    };
  const end = (id) => {
    clearTimeout(running.get(id));
    running.delete(id);
  };
  return {
    setTimeout: starting(setTimeout),
    clearTimeout: end,
    setInterval: starting(setInterval),
    clearInterval: end,
    requestAnimationFrame: starting((run) => setTimeout(() => run(performance.now()), 1)),
    cancelAnimationFrame: end,
  };
}

/** Starts the app. `failures` holds what went wrong in it, `said` what it logged. */
export function startPhone({ platform, bundle, manifest }) {
  const { world, evaluate } = createWorld();
  const failures = [];
  const said = [];
  const notices = [];
  const callable = {};
  const screen = createScreen();
  const native = createNativeModules(platform, evaluate, {
    answers: createAnswers(platform, { manifest, notices }),
    onGone: (name) => failures.push(new Error(`No package has ${name}.`)),
  });

  Object.assign(world, timers(), {
    HermesInternal: { hasPromise: () => true, useEngineQueue: () => true, getRuntimeProperties: () => ({}) },
    TextEncoder,
    TextDecoder,
    atob,
    btoa,
    RN$Bridgeless: true,
    RN$registerCallableModule: (name, load) => {
      callable[name] = load;
    },
    RN$handleException: (error) => failures.push(error),
    RN$LegacyInterop_UIManager_getConstants: () => ({}),
    RN$LegacyInterop_UIManager_getConstantsForViewManager: () => null,
    RN$LegacyInterop_UIManager_getDefaultEventTypes: () => ({}),
    __nativeComponentRegistry__hasComponent: () => true,
    __turboModuleProxy: native.getTurboModule,
    // The packages for video still reach native code in the older way.
    nativeModuleProxy: {
      WebRTCModule: { addListener() {}, removeListeners() {} },
      InCallManager: { start() {}, stop() {} },
    },
    nativeFabricUIManager: screen.uiManager,
    nativePerformanceNow: () => performance.now(),
    nativeLoggingHook: (message) => said.push(message),
    expo: native.expo,
  });
  installAnimations(world);

  // Modules in a bundle have only numbers: `exportsOf` finds one by the name of something that it exports.
  const modules = new Map();
  let define;
  Object.defineProperty(world, '__d', {
    get: () => define,
    set: (original) => {
      define = (factory, id, dependencies) => {
        modules.set(id, null);
        const run = (...given) => {
          factory(...given);
          modules.set(id, given[4]);
        };
        original(run, id, dependencies);
      };
    },
  });

  try {
    evaluate(readFileSync(bundle, 'utf8'), bundle);
    callable.AppRegistry().runApplication('main', { rootTag: screen.root, initialProps: {} });
  } catch (error) {
    failures.push(error);
  }

  return {
    screen,
    failures,
    said,
    notices,
    /** Results of `parse` are objects of the app's own world. */
    parse: world.JSON.parse,
    exportsOf: (name) =>
      [...modules.values()].find((module) => Object.hasOwn(Object(module?.exports), name)).exports,
    loadAllModules() {
      // Loads the module that defines `structuredClone` first: it looks for the global while it loads.
      void world.structuredClone;
      for (const id of modules.keys()) world.__r(id);
    },
    emit: (event, details) => callable.RCTDeviceEventEmitter().emit(event, details),
    runTask: (taskName, data) =>
      native.expo.modules.ExpoTaskManager.emit('TaskManager.executeTask', {
        data,
        error: null,
        executionInfo: { taskName, eventId: '1' },
      }),
  };
}

// Stand-ins for native modules: they have the names that the packages' native sources declare, do nothing, and
// answer what `answers.mjs` says. Adding a package takes a row there only when the app needs its answer.
import { readExpoModules } from './expoModules.mjs';
import { readTurboModules } from './turboModules.mjs';

class EventEmitter {
  #listeners = new Map();
  addListener(event, listener) {
    this.#listeners.set(event, (this.#listeners.get(event) ?? new Set()).add(listener));
    return { remove: () => this.removeListener(event, listener) };
  }
  removeListener(event, listener) {
    this.#listeners.get(event)?.delete(listener);
  }
  removeAllListeners(event) {
    this.#listeners.delete(event);
  }
  emit(event, ...values) {
    for (const listener of [...(this.#listeners.get(event) ?? [])]) listener(...values);
  }
  listenerCount(event) {
    return this.#listeners.get(event)?.size ?? 0;
  }
}
class SharedObject extends EventEmitter {
  release() {}
}
class SharedRef extends SharedObject {}
class NativeModule extends EventEmitter {}

/** Makes functions that answer as native code does: with copies, and with errors of the app's own world. */
function bridgeTo(evaluate) {
  const promise = evaluate('(run) => new Promise((resolve, reject) => run(resolve, reject))');
  const copy = evaluate(`(value, isBytes) => (isBytes ? Uint8Array.from(value) : JSON.parse(value))`);
  const failure = evaluate('({ message, code }) => Object.assign(new Error(message), { code })');

  const toApp = (value) => {
    if (value instanceof Uint8Array) return copy(value, true);
    const isPlain = typeof value === 'object' && value !== null && !(value instanceof EventEmitter);
    return isPlain ? copy(JSON.stringify(value)) : value;
  };
  return (answer, kind) =>
    function call(...given) {
      const run = () => (typeof answer === 'function' ? answer.apply(this, given) : answer);
      if (kind === 'async') {
        return promise((resolve, reject) =>
          Promise.resolve()
            .then(run)
            .then(
              (value) => resolve(toApp(value)),
              (error) => reject(failure(error)),
            ),
        );
      }
      try {
        return toApp(run());
      } catch (error) {
        throw failure(error);
      }
    };
}

/** `onGone` is called for functions that the packages no longer have, even if the app catches the error. */
export function createNativeModules(platform, evaluate, { answers, onGone }) {
  const bridged = bridgeTo(evaluate);
  const beyond = new Proxy(Object.prototype, {
    get(target, name, module) {
      if (String(name).endsWith('Async')) onGone(`${module.__expo_module_name__}.${name}`);
      return Reflect.get(target, name, module);
    },
  });
  Object.setPrototypeOf(EventEmitter.prototype, beyond);

  function fill(target, { functions, properties }, given = {}) {
    for (const [name, kind] of Object.entries(functions)) {
      target[name] = bridged(given[name], kind);
    }
    for (const name of properties) {
      const descriptor = Object.getOwnPropertyDescriptor(given, name);
      const get = bridged(descriptor?.get ?? (() => given[name]), 'sync');
      Object.defineProperty(target, name, { get, set: descriptor?.set ?? (() => {}), configurable: true });
    }
    return target;
  }

  function makeClass(definition, given = {}) {
    class Made extends SharedObject {
      constructor(...args) {
        super();
        given.create?.apply(this, args);
      }
    }
    fill(Made.prototype, definition, given);
    return fill(Made, { functions: definition.statics, properties: [] }, given);
  }

  const definitions = readExpoModules(platform);
  const expoModules = {};
  for (const [name, definition] of Object.entries(definitions)) {
    const given = answers.expo[name] ?? {};
    const properties = [...definition.properties, ...(definition.isOpen ? Object.keys(given) : [])];
    const module = fill(new NativeModule(), { ...definition, properties }, given);
    for (const [className, members] of Object.entries(definition.classes)) {
      module[className] = makeClass(members, given[className]);
    }
    module.ViewPrototypes = Object.fromEntries(
      definition.views.map((view) => [name, fill({}, { ...view, properties: [] })]),
    );
    module.__expo_module_name__ = name;
    expoModules[name] = module;
  }

  const interfaces = readTurboModules();
  const turboModules = {};
  const getTurboModule = (name) => {
    if (!interfaces[name] && !answers.turbo[name]) return null;
    if (!turboModules[name]) {
      const given = answers.turbo[name] ?? {};
      const functions = { getConstants: 'sync', ...interfaces[name] };
      turboModules[name] = fill({}, { functions, properties: [] }, { getConstants: {}, ...given });
    }
    return turboModules[name];
  };

  const viewConfigOf = (name) => {
    const views = definitions[name]?.views ?? [];
    const attributes = views.flatMap(({ props }) => [...props]);
    const events = views.flatMap(({ events: names }) => [...names]);
    return {
      validAttributes: Object.fromEntries(attributes.map((attribute) => [attribute, true])),
      directEventTypes: Object.fromEntries(
        events.map((event) => [`top${event[0].toUpperCase()}${event.slice(1)}`, { registrationName: event }]),
      ),
    };
  };

  return {
    expo: {
      EventEmitter,
      SharedObject,
      SharedRef,
      NativeModule,
      modules: expoModules,
      getViewConfig: viewConfigOf,
    },
    getTurboModule,
  };
}

// What the native half of the Expo packages offers, read from their Kotlin and Swift sources: a call that a new
// version no longer has then fails here and not on somebody's phone.
import { existsSync, globSync, readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { root } from '../project.mjs';

const sourcesOf = { android: 'android/src/main/**/*.kt', ios: 'ios/**/*.swift' };

// Packages declare their modules in one of two ways. The first is a definition: `AsyncFunction("name") { … }`
const DEFINITION = /\bModuleDefinition\s*\{/g;
const ENTRY =
  /\b(Name|Function|AsyncFunction|StaticFunction|StaticAsyncFunction|Constant|Property|Class|View|Events|Prop)(?:<[^("]*>)?\(([^{\n]*)|[{}]/g;
// The second way is annotations: `@JS suspend fun name(…)`
const ANNOTATED_MODULE = /@ExpoModule\(\s*(?:name\s*=\s*)?"(\w+)"/;
const ANNOTATED_CLASS = /@(?:Expo)?SharedObject\s+(?:\w+\s+)*class (\w+)/;
const ANNOTATED_MEMBER = /@JS(?:\([^)]*\))?\s+(?:@\w+\s+)*((?:\w+\s+)*?)(func?|val|var|let)\s+(\w+)([^{=]*)/g;

const members = () => ({ functions: {}, properties: new Set() });

/** The text from an opening brace to its closing one. */
function blockFrom(source, start) {
  let depth = 0;
  for (let index = start; index < source.length; index++) {
    if (source[index] === '{') depth++;
    else if (source[index] === '}' && --depth === 0) return source.slice(start, index + 1);
  }
  return source.slice(start);
}

function readDefinition(block, constants, module) {
  // Whether the module also has members whose names are known only when the app runs.
  module.isOpen ||= /\bConstants\b|\bConstant\(it\b/.test(block);
  const open = [];
  let depth = 0;
  for (const [text, kind, given = ''] of block.matchAll(ENTRY)) {
    if (text === '{') depth++;
    if (text === '}' && --depth === open.at(-1)?.depth) open.pop();
    if (!kind) continue;
    const target = open.at(-1)?.target ?? module;
    const names = [...given.matchAll(/"([^"]+)"/g)].map(([, name]) => name);
    const [, type] = given.match(/^(?:"[^"]*",\s*)?(\w+)(?:::class|\.self)/) ?? [];
    const name =
      names[0] ??
      type ??
      constants[
        given
          .match(/^[\w.]+/)?.[0]
          .split('.')
          .pop()
      ];
    if (kind === 'Name') module.name = name;
    else if (kind === 'Class' || kind === 'View') {
      const inner = module.classes[name] ?? { ...members(), statics: {} };
      if (kind === 'Class') module.classes[name] = inner;
      else module.views.push(Object.assign(inner, { props: new Set(), events: new Set() }));
      open.push({ depth, target: inner });
    } else if (kind === 'Prop') target.props?.add(name);
    else if (kind === 'Events') for (const event of names) target.events?.add(event);
    else if (!name) continue;
    else if (kind === 'Constant' || kind === 'Property') target.properties.add(name);
    else {
      const functions = kind.startsWith('Static') ? target.statics : target.functions;
      functions[name] = kind.includes('Async') ? 'async' : 'sync';
    }
  }
}

function readAnnotations(source) {
  const found = members();
  for (const [, before, kind, name, signature] of source.matchAll(ANNOTATED_MEMBER)) {
    if (!kind.startsWith('fun')) found.properties.add(name);
    else found.functions[name] = /\bsuspend\b/.test(before) || /\basync\b/.test(signature) ? 'async' : 'sync';
  }
  return found;
}

function readPackage(folder, platform) {
  const sources = globSync(sourcesOf[platform], { cwd: folder }).map((file) =>
    readFileSync(join(folder, file), 'utf8'),
  );
  const constants = {};
  const classes = {};
  for (const source of sources) {
    for (const [, key, value] of source.matchAll(/\b(?:val|let)\s+(\w+)(?::\s*String)?\s*=\s*"([^"]*)"/g)) {
      constants[key] = value;
    }
    const [, shared] = source.match(ANNOTATED_CLASS) ?? [];
    if (shared) classes[shared] = { ...readAnnotations(source), statics: {} };
  }
  return sources.flatMap((source) => {
    const [, annotated = ''] = source.match(ANNOTATED_MODULE) ?? [];
    const module = { name: annotated, ...members(), classes: {}, views: [] };
    if (annotated) Object.assign(module, readAnnotations(source), { classes: { ...classes } });
    for (const { index, 0: text } of source.matchAll(DEFINITION)) {
      readDefinition(blockFrom(source, index + text.length - 1), constants, module);
    }
    return module.name ? [module] : [];
  });
}

/** All modules of a platform by name. */
export function readExpoModules(platform) {
  const folders = readdirSync(join(root, 'node_modules'))
    .map((name) => join(root, 'node_modules', name))
    .filter((folder) => existsSync(join(folder, 'expo-module.config.json')));
  const modules = folders.flatMap((folder) => readPackage(folder, platform));
  return Object.fromEntries(modules.map((module) => [module.name, module]));
}

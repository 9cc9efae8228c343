// What the native modules of React Native and of other packages offer, read from the interfaces that their native
// code is generated from.
import { globSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { root } from '../project.mjs';

const REGISTERED = /TurboModuleRegistry\s*\.get(?:Enforcing)?(?:<[^>]*>)?\(\s*['"](\w+)['"]/;
const METHOD =
  /^ {2}(?:readonly |\+)?(\w+)\??\s*(?::\s*)?(?:<[^>]*>)?\(([^;]*?)\)\s*(?::|=>)\s*([^;]*)[;,]/gm;

const ofReactNative = '{src/private,Libraries}/**/Native*.js';

/** `{ moduleName: { method: 'async' | 'sync' } }` */
export function readTurboModules() {
  const { dependencies } = JSON.parse(readFileSync(join(root, 'package.json'), 'utf8'));
  const modules = {};
  for (const name of Object.keys(dependencies)) {
    const folder = join(root, 'node_modules', name);
    const { codegenConfig } = JSON.parse(readFileSync(join(folder, 'package.json'), 'utf8'));
    if (!codegenConfig) continue;
    const files = name === 'react-native' ? ofReactNative : `${codegenConfig.jsSrcsDir}/**/*.{ts,js}`;
    for (const file of globSync(files, { cwd: folder })) {
      const source = readFileSync(join(folder, file), 'utf8');
      const [, module] = source.match(REGISTERED) ?? [];
      // A file without an interface only asks whether the module is there.
      if (!module || !/\bextends TurboModule\b/.test(source)) continue;
      modules[module] ??= {};
      for (const [, method, , result] of source.matchAll(METHOD)) {
        modules[module][method] = /^Promise\b/.test(result) ? 'async' : 'sync';
      }
    }
  }
  return modules;
}

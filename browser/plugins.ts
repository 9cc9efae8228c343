import { mkdirSync, readdirSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { normalizePath, type Plugin } from 'vite';
import { joinedPath } from '../src/ui/icons/joinedPath';

const root = join(import.meta.dirname, '..');
const quoted = (...path: string[]) => JSON.stringify(normalizePath(join(root, ...path)));

/**
 * Replaces imports from `react-native` by single files of react-native-web. Through that package's index,
 * everything that any lazy screen takes from it would load at the start.
 */
function reactNativeParts(): Plugin {
  const animated = quoted('browser/standIns/Animated.js');
  const parts = new Set(readdirSync(join(root, 'node_modules/react-native-web/dist/exports')));
  return {
    name: 'react-native-parts',
    transform: {
      filter: { code: /['"]react-native['"]/ },
      handler(code) {
        const hasLists = /\bAnimated\.(FlatList|SectionList)\b/.test(code);
        const importOf = (name: string, local: string) => {
          if (name === 'Animated' && !hasLists) return `import ${local} from ${animated};`;
          const part = name.replace(/^unstable_/, '');
          // Parts that react-native-web lacks are undefined, as if they came from its index.
          return parts.has(part)
            ? `import ${local} from 'react-native-web/dist/exports/${part}';`
            : `const ${local} = undefined;`;
        };
        let changed = code;
        for (const node of this.parse(code).body.reverse()) {
          if (node.type !== 'ImportDeclaration' || node.source.value !== 'react-native') continue;
          if (!node.specifiers.every((specifier) => specifier.type === 'ImportSpecifier')) continue;
          const lines = node.specifiers.map(({ imported, local }) =>
            importOf('name' in imported ? imported.name : imported.value, local.name),
          );
          changed = changed.slice(0, node.start) + lines.join(' ') + changed.slice(node.end);
        }
        return { code: changed, map: null };
      },
    },
  };
}

/** Turns imported files, such as fonts and pictures, into addresses, even those loaded with `require`. */
function files(): Plugin {
  return {
    name: 'files',
    enforce: 'pre',
    resolveId: {
      filter: { id: /\.wasm$/ },
      async handler(id, importer) {
        const file = await this.resolve(id, importer, { skipSelf: true });
        return file && `${file.id}?url`;
      },
    },
    transform: {
      filter: { id: { exclude: /node_modules/ }, code: /\brequire\(\s*'[^']+\.(ttf|png|jpg)'\s*\)/ },
      handler(code) {
        const imports: string[] = [];
        const changed = code.replace(/\brequire\(\s*('[^']+\.(?:ttf|png|jpg)')\s*\)/g, (_, file) => {
          imports.push(`import file${imports.length} from ${file};`);
          return `file${imports.length - 1}`;
        });
        return { code: `${imports.join(' ')} ${changed}`, map: null };
      },
    },
  };
}

/** Keeps only an icon's drawing, as one path: its component would load the code that draws on phones. */
function iconDrawing(code: string) {
  const [, data] = /__iconData = (\{.*?\n\});/s.exec(code)!;
  const { node } = JSON.parse(data.replace(/(\w+): /g, '"$1": '));
  const drawing = { node: [['path', { d: joinedPath(node) }]] };
  return `export const __iconData = ${JSON.stringify(drawing)};`;
}

/** Replacements for code inside packages that works only with Metro, or that nothing here uses. */
const replacements: [RegExp, (code: string) => string][] = [
  // If the worker's script can't be loaded, the package would wait for its replies forever.
  // Seen with expo-sqlite 58.0.
  [
    /expo-sqlite\/web\/SQLiteModule\.ts$/,
    (code) =>
      code
        .replace(
          "worker = new Worker(new URL('./worker', window.location.href));",
          `const started = new Worker(new URL('./worker.ts', import.meta.url), { type: 'module' });
          worker = started;
          loading = new Promise((resolve, reject) => {
            started.addEventListener('message', () => resolve(started), { once: true });
            started.addEventListener('error', () => reject(new Error('The database could not be loaded')));
          });
          loading.catch(() => { if (worker === started) worker = null; });`,
        )
        .replace(
          /(async function getWorkerAsync[^}]+}[^}]+)return createWorker\(\);/,
          'let loading: Promise<Worker>;\n$1createWorker();\n  return loading;',
        ),
  ],
  // This client looks for Metro's tools, and would warn in the console that there are none.
  [
    /expo-sqlite\/build\/SQLiteDevToolsClient\.js$/,
    () =>
      `const skip = async () => {};
      export { skip as registerDatabaseForDevToolsAsync, skip as unregisterDatabaseForDevToolsAsync };`,
  ],
  [
    /@react-navigation\/stack\/lib\/module\/views\/InteractionManager\.js$/,
    () => 'export const InteractionManager = undefined;',
  ],
  // The app has its own search field and tab bar, so those of the navigators are left out.
  [
    /@react-navigation\/elements\/lib\/module\/Header\/HeaderSearchBar\.js$/,
    () => 'export const HeaderSearchBar = undefined;',
  ],
  [
    /@react-navigation\/bottom-tabs\/lib\/module\/views\/BottomTabBar\.js$/,
    () => 'export const BottomTabBar = undefined; export const getTabBarHeight = () => 0;',
  ],
  [
    /react-native-web\/dist\/modules\/useElementLayout\/index\.js$/,
    (code) =>
      code
        .replace(
          "import UIManager from '../../exports/UIManager';",
          `import { measure } from ${quoted('browser/standIns/measure.js')};`,
        )
        .replace('UIManager.measure(', 'measure('),
  ],
  // A keyboard must not change the window's size, just as on phones: forms would think the phone was turned.
  [
    /react-native-web\/dist\/exports\/Dimensions\/index\.js$/,
    (code) => code.replaceAll('.visualViewport', '.unusedViewport'),
  ],
  // Ends the move between two tabs half a pixel before its goal, and puts the page exactly in place.
  // Otherwise, the page would be redrawn for another half second after it seems to rest.
  [
    /react-native-tab-view\/lib\/module\/PanResponderAdapter\.js$/,
    (code) =>
      code.replace(
        'overshootClamping: true',
        'overshootClamping: true, restDisplacementThreshold: 0.5, restSpeedThreshold: Infinity',
      ),
  ],
  // Browsers read the transforms of an SVG themselves, so the package's parser is left out.
  [
    /react-native-svg\/lib\/module\/lib\/extract\/transform(ToRn)?\.js$/,
    () => 'export const parse = undefined;',
  ],
  [/lucide-react-native\/dist\/esm\/icons\/[\w-]+\.mjs$/, iconDrawing],
];

function packageParts(): Plugin {
  return {
    name: 'package-parts',
    enforce: 'pre',
    transform: {
      filter: { id: replacements.map(([file]) => file) },
      handler(code, id) {
        const [, replace] = replacements.find(([file]) => file.test(id))!;
        const changed = replace(code);
        if (changed === code)
          this.error('The package has changed: what stands in for this file no longer fits.');
        return { code: changed, map: null };
      },
    },
  };
}

/** Has browsers compile all functions of a script at once: most run while it loads. */
function compileAtLoad(): Plugin {
  return {
    name: 'compile-at-load',
    apply: 'build',
    generateBundle: {
      order: 'post',
      handler(_, bundle) {
        for (const file of Object.values(bundle))
          if (file.type === 'chunk') file.code = `//# allFunctionsCalledOnLoad\n${file.code}`;
      },
    },
  };
}

/** Writes source maps beside the site, not into it: they contain the whole source. */
function mapsElsewhere(): Plugin {
  return {
    name: 'maps-elsewhere',
    apply: 'build',
    generateBundle: {
      order: 'post',
      handler(_, bundle) {
        for (const [name, file] of Object.entries(bundle)) {
          if (file.type !== 'asset' || !name.endsWith('.map')) continue;
          delete bundle[name];
          const target = join(root, 'dist/maps', name);
          mkdirSync(dirname(target), { recursive: true });
          // Maps don't know the line that `compileAtLoad` puts in front of each script.
          writeFileSync(target, String(file.source).replace('"mappings":"', '"mappings":";'));
        }
      },
    },
  };
}

/** Loads the launch screen's files along with the first script, which only chooses edition and theme. */
function fetchAhead(): Plugin {
  const next = normalizePath(join(root, 'src/shell/launch/LaunchScreen.tsx'));
  return {
    name: 'fetch-ahead',
    apply: 'build',
    transformIndexHtml: {
      order: 'post',
      handler(_, { bundle = {} }) {
        const files = new Set<string>();
        const add = (name: string) => {
          const file = bundle[name];
          if (files.has(name) || file?.type !== 'chunk' || file.isEntry) return;
          files.add(name);
          file.imports.forEach(add);
        };
        for (const file of Object.values(bundle))
          if (file.type === 'chunk' && file.moduleIds.includes(next)) add(file.fileName);
        return [...files].map((name) => ({
          tag: 'link',
          attrs: { rel: 'modulepreload', crossorigin: true, href: `/${name}` },
          injectTo: 'head',
        }));
      },
    },
  };
}

/** During development, an edited component is replaced in the running page, which keeps its state. */
export function fastRefresh(): Plugin {
  const runtime = quoted('browser/fastRefresh.js');
  const start = normalizePath(join(root, 'index.ts'));
  return {
    name: 'fast-refresh',
    apply: 'serve',
    config: () => ({ oxc: { jsx: { runtime: 'automatic', refresh: true } } }),
    transform: {
      filter: { id: { include: [/\.tsx$/, start], exclude: /node_modules/ } },
      handler(code, id) {
        // React loads with this file, and the refresh runtime has to be there first.
        if (id === start) return { code: `import ${runtime}; ${code}`, map: null };
        if (!/\$Refresh(Reg|Sig)\$/.test(code)) return;
        const file = JSON.stringify(id);
        const before = [
          `import { holdsComponents, refresh, register, sign as $RefreshSig$ } from ${runtime};`,
          `import * as $exported$ from ${file};`,
          `const $RefreshReg$ = register(${file});`,
        ];
        const after = 'if (import.meta.hot && holdsComponents($exported$)) import.meta.hot.accept(refresh);';
        return { code: `${before.join(' ')} ${code}\n${after}`, map: null };
      },
    },
  };
}

export const plugins = () => [
  files(),
  packageParts(),
  reactNativeParts(),
  compileAtLoad(),
  mapsElsewhere(),
  fetchAhead(),
];

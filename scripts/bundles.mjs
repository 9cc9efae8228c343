// Makes the Android and iOS bundles, then sums up together with the last npm test.
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { cache, install, run } from './project.mjs';

install();
const totals = { passed: 0, failed: 0 };
try {
  Object.assign(totals, JSON.parse(readFileSync(join(cache, 'test-totals.json'), 'utf8')));
} catch {
  // Run on its own, it counts only the bundles.
}
const { code, output } = await run(
  'expo',
  ['export', '-p', 'android', '-p', 'ios', '--output-dir', 'dist/phones'],
  { collect: true, env: { EXPO_OFFLINE: '1', CI: '1' } },
);
if (code === 0) totals.passed += 2;
else {
  totals.failed += 2;
  console.log(output.slice(-20_000));
}
console.log(code === 0 ? '✓ Android and iOS bundles' : '✗ Android and iOS bundles');
console.log(`${totals.passed} passed, ${totals.failed} failed`);
process.exit(totals.failed > 0 ? 1 : 0);

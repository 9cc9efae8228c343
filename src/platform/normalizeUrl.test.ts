import { Platform } from 'react-native';
import { expect, it, vi } from 'vitest';
import { normalizeUrl } from './normalizeUrl';

it.each([
  // Systems disagree about the host of these.
  ['https://firm.test\\@thief.test/x', 'https://firm.test/@thief.test/x'],
  ['https://x@thief.test:443@firm.test/', 'https://x%40thief.test:443@firm.test/'],
  ['https://firm.test#@thief.test/ü', 'https://firm.test/#@thief.test/%C3%BC'],
  ['https://firm.test?@thief.test/[', 'https://firm.test/?@thief.test/%5B'],
  [' https://firm.test\t\\\n@thief.test', 'https://firm.test/@thief.test'],
  // What is only partly encoded would arrive encoded twice.
  [
    'https://x.test/?mail=a%40x.test&course=Einführung',
    'https://x.test/?mail=a%40x.test&course=Einf%C3%BChrung',
  ],
  [
    'https://[::1]:80/a[1]|b?c=50%&d={^`}\\#%2',
    'https://[::1]:80/a%5B1%5D%7Cb?c=50%25&d=%7B%5E%60%7D%5C#%252',
  ],
])('writes the web address %s so that all systems read it alike', (address, plain) => {
  expect(normalizeUrl(address)).toBe(plain);
  expect(normalizeUrl(plain)).toBe(plain);
});

it.each([
  "https://files.test:8443/a%2Fb+c//(d)'?X-Amz-Credential=A%2F1&X-Amz-Signature=a+b==#/route?e=%20",
  'https://x.test:port/[',
  'mailto:a@x.test?subject=50% [x]',
  'file:///course [1]/index.html',
  'x.test/login?next=https://x.test/[',
  '',
])('leaves %s as it is', (address) => {
  expect(normalizeUrl(address)).toBe(address);
});

it.each([
  ['ios', 'https://x.test/#/Einf%C3%BChrung%23part%232'],
  ['android', 'https://x.test/#/Einf%C3%BChrung#part#2'],
] as const)(
  'leaves no second "#" that iPhones would encode together with what is encoded: %s',
  (system, plain) => {
    vi.spyOn(Platform, 'OS', 'get').mockReturnValue(system);
    expect(normalizeUrl('https://x.test/#/Einführung#part#2')).toBe(plain);
    expect(normalizeUrl(plain)).toBe(plain);
  },
);

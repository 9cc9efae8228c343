import { render } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { ApplicationSettingsHelper } from '../../core/settings/ApplicationSettingsHelper';
import { PIIDataProtectionInfo } from './PIIDataProtectionInfo';

it.each([true, false])('shows the notice only where the organisation wants it: %s', (isWanted) => {
  vi.spyOn(ApplicationSettingsHelper, 'isPrivacyControlEnabled', 'get').mockReturnValue(isWanted);
  const { container } = render(<PIIDataProtectionInfo />);
  expect(container.textContent !== '').toBe(isWanted);
});

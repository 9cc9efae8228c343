import type { ComponentType } from 'react';
import { automationIdGenerator, type GenerateAutomationId } from './automation';

interface Page {
  featureName: string;
  pageName: string;
}

/** Hands a screen its page's generator of automation ids as `getAutomationIdPrefix`. */
export function withAutomationId<Props extends { getAutomationIdPrefix?: GenerateAutomationId }>(
  Component: ComponentType<Props>,
  { featureName, pageName }: Page,
) {
  const getAutomationIdPrefix = automationIdGenerator(featureName, pageName);
  return (props: Omit<Props, 'getAutomationIdPrefix'>) => (
    <Component {...(props as Props)} getAutomationIdPrefix={getAutomationIdPrefix} />
  );
}

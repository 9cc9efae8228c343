import { buildSettings } from '../../platform/buildSettings';
import {
  createTelemetryClient,
  type TelemetryClient,
  type TelemetryConfig,
  type TelemetryItem,
} from '../../platform/telemetryClient';
import { AppHelper } from '../AppHelper';
import type { AppUser } from '../session/types';
import { TelemetryHeaderHelper } from './TelemetryHeaderHelper';

interface InsightsOptions {
  instrumentationKey?: string;
  connectionString?: string;
  pluginConfig?: Record<string, unknown>;
  config?: TelemetryConfig;
}

type Properties = Record<string, unknown>;

const plugin = { identifier: 'KorvalMobilePlugin' };
let client: TelemetryClient | null = null;

function commonProperties(): Properties {
  const { connectionString, deploymentRegion, extractRegion } = ApplicationInsightsHelper;
  return {
    ...TelemetryHeaderHelper.getContext(),
    region: deploymentRegion || extractRegion(connectionString),
    dbPointer: AppHelper.getAppUser()?.dbPointer || AppHelper.getDbPointer() || '',
  };
}

/** Sends usage and failures to the telemetry service; does nothing until its key is known. */
export const ApplicationInsightsHelper = {
  connectionString: '',
  deploymentRegion: '',

  /** Creates the client once; it stays when somebody else signs in. */
  loadAppInsights(options: InsightsOptions = {}): TelemetryClient | null {
    if (client) return client;
    const { connectionString = '', pluginConfig = {}, config } = options;
    const instrumentationKey =
      options.instrumentationKey ||
      ApplicationInsightsHelper.extractInstrumentationKey(connectionString) ||
      buildSettings.APPINSIGHTS_INSTRUMENTATION_KEY ||
      buildSettings.APPINSIGHTS_KEY ||
      buildSettings.APPLICATION_INSIGHTS_KEY;
    if (!instrumentationKey) return null;
    ApplicationInsightsHelper.connectionString = connectionString;
    client = createTelemetryClient({
      config: {
        instrumentationKey,
        connectionString,
        extensions: [plugin],
        extensionConfig: { [plugin.identifier]: { ...pluginConfig } },
        ...config,
      },
    });
    ApplicationInsightsHelper.addCommonTelemetryInitializer(client);
    client.loadAppInsights();
    ApplicationInsightsHelper.setUserContext();
    return client;
  },

  extractInstrumentationKey: (connectionString?: string | null): string | null =>
    /InstrumentationKey=([^;]+)/i.exec(connectionString ?? '')?.[1] ?? null,

  extractRegion: (connectionString?: string | null): string =>
    /IngestionEndpoint=https?:\/\/([^./;]+)/i.exec(connectionString ?? '')?.[1] ?? '',

  setDeploymentRegion(region?: unknown): void {
    ApplicationInsightsHelper.deploymentRegion = region ? String(region) : '';
  },

  addCommonTelemetryInitializer(target: TelemetryClient): void {
    target.addTelemetryInitializer((item: TelemetryItem) => {
      item.data ??= {};
      item.data.properties = { ...item.data.properties, ...commonProperties() };
    });
  },

  setUserContext(user: AppUser | null = AppHelper.getAppUser()): void {
    const userId = user?.userId || user?.userName;
    if (!client || !userId) return;
    client.setAuthenticatedUserContext(
      String(userId),
      user.dbPointer ? String(user.dbPointer) : undefined,
      true,
    );
  },

  clearUserContext(): void {
    client?.clearAuthenticatedUserContext();
  },

  trackEvent(name: string, properties: Properties = {}, measurements: Record<string, number> = {}): void {
    if (!name) return;
    const userId = String(AppHelper.getAppUser()?.userId ?? '');
    client?.trackEvent({ name, properties: { ...commonProperties(), userId, ...properties }, measurements });
  },

  trackTrace(message: string, properties: Properties = {}, severityLevel?: number): void {
    if (message) client?.trackTrace({ message, severityLevel, properties });
  },

  trackException(exception: unknown, severityLevel?: number, properties: Properties = {}): void {
    if (exception) client?.trackException({ exception, severityLevel, properties });
  },

  flush(): void {
    client?.flush();
  },
};

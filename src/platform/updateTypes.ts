export interface Release {
  /** "v7" */
  label: string;
  isMandatory: boolean;
}

export interface UpdateService {
  /** A newer release, or null; rejects when the service cannot be asked. */
  check(deploymentKey?: string): Promise<Release | null>;
  /**
   * Fetches the release that `check` found and makes sure that it is whole and signed; rejects otherwise.
   * `received` and `total` are in the same unit.
   */
  download(onProgress?: (received: number, total: number) => void): Promise<void>;
  /** Starts the downloaded release in place of the running one. */
  apply(): Promise<void>;
  /** The running release's label; null for the code that came with the installed app. */
  getRunningLabel(): Promise<string | null>;
}

import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { AppHelper } from '../../../core/AppHelper';
import { LogHelper } from '../../../core/telemetry/LogHelper';
import type { ChannelClient } from '../../../platform/channels';
import { randomUUID } from '../../../platform/random';

const log = (error: unknown) =>
  void LogHelper.logError({ error, errorMsg: String(error), componentName: 'InteractivePackage' });

/**
 * Exchanges messages with content that runs in a browser. Only that content knows the channel's random name,
 * from its address.
 */
export function usePackageChannel(isNeeded: boolean, onMessage: (text: unknown) => void) {
  const [channelName] = useState(randomUUID);
  const client = useRef<ChannelClient | null>(null);
  const handleMessage = useEffectEvent(onMessage);

  useEffect(() => {
    if (!isNeeded) return;
    let isOpen = true;
    import('../../../platform/channels').then(({ createChannelClient }) => {
      if (!isOpen) return;
      const opened = createChannelClient({ ...AppHelper.getPubnubKey(), uuid: Date.now() });
      opened.addListener(({ publisher, message }) => {
        if (isOpen && publisher !== opened.uuid) handleMessage(message);
      });
      opened.subscribe({ channels: [channelName] });
      client.current = opened;
    }, log);
    return () => {
      isOpen = false;
      client.current?.unsubscribeAll();
      client.current?.stop();
      client.current = null;
    };
  }, [isNeeded, channelName]);

  return {
    /** Adds the channel's name to the content's address, so that the content can send messages to the app. */
    addressOf(launchUrl: string): string {
      const address = new URL(launchUrl);
      address.searchParams.set('channelName', channelName);
      return address.href;
    },
    publish: (text: string) => {
      client.current?.publish({ channel: channelName, message: text }).catch(log);
    },
  };
}

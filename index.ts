import { registerRootComponent } from 'expo';
import { Entry } from './src/shell/launch/Entry';
import { listenInBackground } from './src/shell/notifications/listenInBackground';

listenInBackground();
registerRootComponent(Entry);

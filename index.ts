import { registerRootComponent } from 'expo';
import { Entry } from './src/shell/launch/Entry';

registerRootComponent(Entry);

/*
 * Evaluates secureRandom before the app's modules load, then starts the app.
 */
import './src/platform/secureRandom';
import { start } from './src/app/start';

start();

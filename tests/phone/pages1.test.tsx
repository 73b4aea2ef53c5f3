/*
 * Draws the share of pages that falls to this file's name.
 */
import { drawMyPages } from './phoneApp';

drawMyPages(__filename);

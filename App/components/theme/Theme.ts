/*
 * Gathers the theme's separate modules and the images into one object.
 */
import { Images } from '@/images';
import { Colors } from './Colors';
import { Fonts } from './Fonts';
import { DynamicStyle, layoutStyle, Metrics } from './Metrics';

export const Theme = { Colors, Fonts, Metrics, DynamicStyle, Images, layoutStyle };

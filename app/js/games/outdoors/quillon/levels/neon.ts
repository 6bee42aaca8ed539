// A night over the town: tubes that carry while they are lit, cars as rafts, roofs.
import { level } from './lay.ts';

export const neon = [
  level({
    theme: 'neon',
    id: 'tubes',
    name: 'Вывеска тёплая',
    text: `
                o o o
  P
############    nnnnn     ##############
############              ##############

      o o     o o     o o     o o
.
     nnnn    mmmm    nnnn    mmmm
####                              #######

  C
########

@up
     o r   o   mmmm   u   ^^
     ^^  D   o   nnnn   r   o
    o r   ^^^   u   o   mmmm
     r   o   nnnn   ^^   D  o
u  ^^^   mmmm   o   r   nnnn

 o  o  C
###########

@up
  o  nnnn  o  mmmm  o
 o  r  mmmm  ^^  o
  u  o  ^^^  r  nnnn o

                        o
               o      mmmm
        o    nnnn
       mmmm                  o o
   C                        ####    u
##########            ##################

           XXXXXXXXXXXX
           XooooooooooX
           XXXXXXXXXXXX
           RRRRRRRRRRRR
.
      o  o    o  o    o  o
      nnn     mmm     nnn
####       e       e        ##########

  C
########

@down
 o  mmmm  u  nnnn  r o
  ^^  o  nnnn  D  o
 o  r  mmmm  ^^^  o  u

        nnnnnnnnnnnnnnnnnnnn
          o    o    o    o
        mmmmmmmmmmmmmmmmmmmm
    r                           r
############################################

                          F
                         ----
                  nnn           o
             mmm
        nnn               mmm
   C          o     o           nnn
              D     D       d
##########################################

        e           e           e
      o    o     o     o     o    o
.
     nnn  mmm  nnn  mmm  nnn  mmm
####                               #######

       o o     o o     o o     o o
.
      nnnn    mmmm    nnnn    mmmm
   C
####                               ############

                nnnnnn     mmmmmm
               o  o  o    o  o  o
         mmm                         nnn
.
   r                                       u
############^^^^^^^^^^^^^^^^^^^^^^#############
###############################################

                  ###
            o     ###     o
           nnn    ###    mmm
      ###         ###          ###
   C  ###    D           D     ###     o
############################################

       e         e         e
          o o       o o       o o
.
     mmmmm    nnnnn    mmmmm    nnnnn
.
####                                  #########

    o          o         o         o
   ###   n    ###   m   ###   n   ###
   ###        ###       ###       ###
   ###        ###       ###       ###
######        ###       ###       ##########

         o  o   o  o   o  o
   C
        nnnn   nnnn   mmmm    r    r      E
#####                      #################
`,
    fish: 'veiltail',
  }),
  level({
    theme: 'neon',
    id: 'ferry',
    name: 'Паром на четырёх колёсах',
    text: `
                 o o o o
  P
##########  L                    #########
##########                       #########
##########^^^^^^^^^^^^^^^^^^^^^^^#########
##########################################

       o      o        o       o
.
      ---   ccc       ---     ccc
####                               ########

  C
########

@up
      D   ^^   r   o   nnnn
    o u   mmmm   ^^^   D   o
   o  r   o   cccc   u   ^^
    o  D   ^^^   r   mmmm  o
^^   u   o   nnnn   ^^^   D

 o  o  C
###########

@up
  u  nnnn  ^^^  o  r  o
 o  cccc  D  mmmm  o
  r  o  ^^^  u  o  ^^

               o o o   o o o
   C
##########  L                       ########
##########                          ########
##########^^^^^^^^^^^^^^^^^^^^^^^^^^########
############################################

                     ####
           nnn       ####
                mmm  ####
       o             ####     o o
      ###   ###              #####
     #############    u    ###########
##########################################

  C
########

@down
 o  e  mmmm  o  e  r
  ^^^  D  nnnn  o  u
 o  cccc  r  ^^^  o  D

                  F
                 ----
          nnn          nnn
.
             mmm   mmm
   C      o               o
##########  L                   J ##########
##########                        ##########
##########^^^^^^^^^^^^^^^^^^^^^^^^##########
############################################

       e        e        e       e
     o    o   o    o   o    o   o
.
    ccc  nnn  ccc  mmm  ccc  nnn
###                              ###########

           XXXXXXXXXXXXXX
           XooooooooooooX
           XXXXXXXXXXXXXX
           RRRRRRRRRRRRRR
     r        u      u         r
   C
###########################################

                 o o o   o o o
   C
##########  L                       ########
##########                          ########
##########^^^^^^^^^^^^^^^^^^^^^^^^^^########
############################################

          e        e        e
        o   o    o   o    o   o
.
       nnn ccc  mmm ccc  nnn ccc
.
#####                              ############

           o  ###  o              o
   ##         ###            ##
   ##   ---   ###   ---      ##
   ##      D         r       ##     u
################################################

             o o     o o     o o
   C
##########  L                       ########
##########       ###       ###      ########
##########^^^^^^^###^^^^^^^###^^^^^^########
############################################

          o o o  o o o  o o o
.
##########  L                      #########
##########                         #########
##########^^^^^^^^^^^^^^^^^^^^^^^^^#########
############################################

         nnnn    mmmm    nnnn
      o       o       o       o    e
.
     ###     ###     ###     ###        E
#####                          #############
`,
    fish: 'curled',
  }),
  level({
    theme: 'neon',
    id: 'roofs',
    name: 'Крыша к крыше',
    text: `
              o         o
  P          ###       ###
########     ###       ###     ########
########     ###       ###     ########

             o  o        o  o
.
        r                       u
##########       ########      #########
##########       ########      #########

  C
########

@up
     u   ^^^   o   D   mmmm
    D o   cccc   ^^^   u   o
   o D   r   nnnn   o   ^^^
    o  u   ^^^   D   cccc  o
^^   o   D   mmmm   ^^^   e

 o  o  C
###########

@up
  e  o  ^^^  D  nnnn  o
 o  mmmm  ^^^  u  cccc
  D  o  ^^^  r  mmmm  o

                          #####
                      o   #####
                ###       #####
                ###   o   #####
         ##     ###       #####
         ##     ###   o   #####
     o   ##     ###       #####
         ##     ###             e
   C                                    D
###########################################

            e        e         e
        o      o        o        o
.
######     nn     ccc     mm     ########

                                 F
           s                    ####
         #####                  ####
.                 nnn    mmm    ####
      o                         ####
     ###                        ####
   r                            ####  r
###########^^^^^^^^^^^^^^^^^^^^^^############
###########################################

  C
########

@down
 o  cccc  D  ^^^  mmmm o
  nnnn  u  ^^^  D  o
 o  ^^^  r  nnnn  ^^ D

   C   o o        o o        o o
.
#########      #########      #########

           XXXXXXXX       XXXXXXX
           XoooooXX       XooooXX
           XXXXXXXX       XXXXXXX
     o     RRRRRRRR    o  RRRRRRR
    ###               ###           ###
  ######  D      D  #######  D  D  #####
########################################

             e             e
        mmm      nnn    mmm      nnn
      o      o       o       o       o
.
#####                                 ######

                    o o
        o o        #####        o o
       #####  ccc  #####  ccc  #####
   C   #####       #####       #####      r
#####  #####       #####       #####  #########

             e            e
      o  o       o  o         o  o
.
     nnn   mmm   nnn   mmm   nnn   mmm
.
#####                                  ########

               ##
          o    ##   o       o o
         ##    ##   ##     #####
         ##    ##   ##     #####
   C     ##         ##     #####     D
############################################

                          o o o
       o o               #######
      #####   nnn   mmm  #######
      #####              #######      u
#####################################   #######

                   ##
               o   ##
          ##       ##  o o
          ##   o   ##
     o    ##       ##
          ##       ##     ccc
   C      ##              ccc
                                    e
##################             ############

        o o        o o        o o
.
######       ###        ###        E
######       ###        ###     ###########
`,
    fish: 'globe',
  }),
  level({
    theme: 'neon',
    id: 'nightpack',
    name: 'Неон, крыши, стая',
    text: `
           o o       o o
  P
##########    ######     ###############

       o      o      o       o
.
      ---    nnn    ---     mmm
####                             #######

        u         u         u
      o   o     o   o     o   o
     ###       ###       ###
##########################################

     o o       o o       o o
   C
######     ######     ######     ########

          e         e          e
      o      o       o      o       o
.
     ccc   ---   ccc   ---   ccc   ---
####                                  #####

                     o o
                   ######
             ###   ######
      o      ###   ######    o
     ###     ###   ######   ###     r
############################################

      oo     oo     oo     oo     oo
   C
##### ##### ##### ##### ##### ##### ######
##### ##### ##### ##### ##### ##### ######

     o       o       o       o
.
    ----   mmmm    ----    nnnn    ----
###                                     ####

       r    o     r    o     r    o
           ###        ###        ###
    ##     ###   ##   ###   ##   ###
############################################

     o o o       o o o        o o o
   C
########     ########     ########     #####

      o     o     o     o     o     o     E
.
     ---   ccc   ---   ccc   ---   ccc
####                                   ########
`,
    scroll: { speed: 80, delay: 1.8 },
  }),
  level({
    theme: 'neon',
    id: 'lastvan',
    name: 'Тот самый фургон',
    text: `
            o          o
           mmm        nnn
  P                        o
########                  ####    D    D
########                  #################

                 o o o
   C
##########  L                    #########
##########                       #########
##########^^^^^^^^^^^^^^^^^^^^^^^#########
##########################################

  C
########

@up
      u   o   ^^^   D   cccc
     D r   ^^^   mmmm   D   o
    o  ^^^   D   o   u   ^^^
     cccc   D   ^^^   mmmm  o
o   ^^^   D   nnnn   ^^^   D

 o  o  C
###########

@up
  D  ^^^  mmmm  D  o  ^^ o
 o  nnnn  ^^^  D  cccc
  u  ^^^  D  o  mmmm  ^^

                     ####
                 o   ####
           ###       ####
           ###   o   ####
     o     ###       ####    o o
           ###   o   ####   nnnn
   r       ###                      e
##################################     ####

        e        e        e
     o     o   o     o  o     o
.
    nnn   mmm  nnn  mmm  nnn  mmm
###                               #########

  C
########

@down
 o  e  ^^^  D  nnnn  ^^ o
  mmmm  D  ^^^  u  cccc
 o  D  ^^^  r  mmmm  ^^ D

         q    q    q    q    q
.
.
   C       o    o    o    o
.
########<<<<<<<<<<<<<<<<<<<<<<<<###########

                        o o
        ccc   ccc   ccc     ccc
            o     o               ###
     ccc                          ###    D
####                              ##########

          o o       o o       o o
.
#######       #####      #####      ########

  C
########

@up
  e  nnnn  ^^^  e
 D ^^^ cccc D o
 o mmmm ^^^ D

  C     o  o
#############

@down
  D   ^^^   nnnn   D   ^^^   o
 o  mmmm   ^^^   D   cccc
  ^^^   u   o   D   ^^^  o
 o   D   mmmm   ^^^   r D
  cccc   D   ^^^   o   u

        nnnnnnnn       mmmmmmmm
          o  o           o  o
     o                              o
  r      r       u      u       r       r
   C
##########################################

             o  o  o          o  o  o
            nnnnnnnnn        mmmmmmmmm          ---
###                                                      E
###                                             ---    #####
###                                                    #####
###          k                           V             #####
############################################################
`,
  }),
];

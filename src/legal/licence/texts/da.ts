/*
 * Holds the Danish end-user licence agreement as plain data: an ordered list of paragraphs, where
 * a paragraph is itself a list of text pieces. Most paragraphs are a single string, while those
 * that cite a policy page or the security contact are split so that a value from the shared links
 * object sits between two strings. Addresses therefore come from one place and are not typed into
 * the translation. Nothing is computed here apart from reading those link values when the module
 * loads, and the order of the array is the reading order of the contract.
 */
import { links, type Wording } from '../../wording';

/**
 * Position carries meaning: index 0 is an empty paragraph, index 1 the title, and sections 19 and
 * 20 have a heading entry followed by lettered entries of their own. Section numbers are typed
 * into the strings, so inserting or removing a section means renumbering by hand and correcting
 * the references, such as 2 and 22 pointing to 23, 33 to 22, 35 to 25, 39 to 19 and 20, and the
 * survival paragraph before 19. Pieces around a link hold their own spaces and punctuation:
 * section 3 ends its first string with a space and starts its last with a full stop.
 */
export const da: Wording = [
  [],
  ['SLUTBRUGERLICENSAFTALE'],
  [
    'OPLYSNING OM LØSNING AF TVISTER. Denne aftale er en kontrakt mellem dig og det selskab, der er angivet som producent på din enhed og dens emballage (”vi”, ”os” og ”vores”). Hvis vi bliver uenige, gælder afsnit 37: Vi søger først en løsning sammen, og først derefter kan sagen komme for retten. Læs afsnittet omhyggeligt, før du accepterer.',
  ],
  [
    '1. HVAD AFTALEN OMFATTER. Aftalen omfatter denne app, den software, der kører på din lagerenhed, de onlinetjenester, der forbinder de to, samt alle opdateringer og vejledninger, vi leverer til dem. Samlet kalder vi dem ”Softwaren”. ”Enhed” betyder den af vores lagerenheder, som du bruger med Softwaren. ”Indhold” betyder de billeder, videoer, dokumenter og andre filer, som du eller de personer, du inviterer, opbevarer på en Enhed eller sender gennem Softwaren. Softwaren gives i licens til dig og sælges ikke. Selve Enheden er dækket af sin egen begrænsede garanti.',
  ],
  [
    'VED AT TRYKKE PÅ ”JEG ACCEPTERER” ELLER VED AT INSTALLERE ELLER BRUGE SOFTWAREN ACCEPTERER DU DENNE AFTALE. DU BEKRÆFTER OGSÅ, AT DU HAR LÆST VORES PRIVATLIVSPOLITIK PÅ ',
    links.privacyInCapitals,
    ' OG VIL FØLGE VORES POLITIK FOR ACCEPTABEL BRUG PÅ ',
    links.conductInCapitals,
    '.',
  ],
  [
    'HVIS DU IKKE ACCEPTERER AFTALEN, MÅ DU IKKE INSTALLERE ELLER BRUGE SOFTWAREN. DU KAN DA RETURNERE ENHEDEN TIL DEN BUTIK, HVOR DU KØBTE DEN, I HENHOLD TIL BUTIKKENS RETURVILKÅR OG DEN LOVGIVNING, DER GÆLDER FOR DIT KØB.',
  ],
  [
    'Du må kun acceptere aftalen, hvis du er gammel nok til at indgå en bindende kontrakt, hvor du bor. Ellers skal en forælder eller værge læse og acceptere den for dig. Hvis du bruger Softwaren for en virksomhed eller anden organisation, accepterer du aftalen på dens vegne og bekræfter, at du er bemyndiget hertil; ”du” betyder da også denne organisation.',
  ],
  [
    '2. DIN LICENS. Så længe du overholder aftalen, må du installere og bruge Softwaren på telefoner, tablets og computere, som du ejer eller råder over, og på din Enhed til at gemme, se, dele og beskytte dit Indhold. Tilladelsen er personlig, vederlagsfri og ikke-eksklusiv og kan kun trækkes tilbage som beskrevet i afsnit 23. Du må tage én sikkerhedskopi af den installerbare Software. Vi beholder alle rettigheder, som aftalen ikke udtrykkeligt giver dig.',
  ],
  [
    '3. PRIVATLIV. For at fungere har Softwaren brug for visse oplysninger om dig, din Enhed og brugen af dem. Vores privatlivspolitik beskriver, hvad vi indsamler, hvorfor vi har brug for det, hvor længe vi opbevarer det, og hvilke valg du har. Du kan læse den på ',
    links.privacy,
    '. Dit Indhold bliver på din Enhed. Vi ser ikke på det, medmindre du beder os om det, for eksempel når du søger support, eller loven forpligter os til det.',
  ],
  [
    '4. ACCEPTABEL BRUG. Du er ansvarlig for, hvad du og de personer, du inviterer, gør med Softwaren. Du forpligter dig til at følge vores politik for acceptabel brug, som er en del af aftalen og kan læses på ',
    links.conduct,
    '. Du må navnlig ikke bruge Softwaren til at overtræde loven, skade eller chikanere andre, sprede skadelige programmer eller gemme eller dele materiale, som du ikke har ret til at bruge.',
  ],
  [
    '5. OPDATERINGER. Vi kan levere opdateringer, der retter fejl, lukker sikkerhedshuller eller tilføjer, ændrer eller fjerner funktioner. For at holde din Enhed sikker kan Softwaren søge efter og installere opdateringer uden at spørge dig hver gang; hvor Enhedens indstillinger lader dig vælge tidspunktet, respekteres dit valg. Nogle funktioner virker måske først, når en opdatering er installeret. Opdateringer er en del af Softwaren og er også omfattet af aftalen, medmindre de har egne vilkår.',
  ],
  [
    '6. SIKKERHED. Vi arbejder på at beskytte Softwaren mod angreb, men intet netforbundet produkt er helt uden risiko. Gør din del: vælg en stærk adgangskode, som du ikke bruger andre steder, hold den hemmelig, installer opdateringer hurtigt, og fjern personer og telefoner, der ikke længere skal have adgang. Giv os straks besked, hvis du mener, at nogen har brugt din konto uden din tilladelse.',
  ],
  [
    'Hvis du finder en sårbarhed i Softwaren, beder vi dig melde den til os, før du fortæller andre om den, så vi kan beskytte alle brugere. Skriv til ',
    links.securityMailInCapitals,
    ' eller følg trinnene på ',
    links.security,
    '. Vi tager ikke retslige skridt mod nogen, der leder efter sårbarheder i god tro, ikke rører andres data og giver os rimelig tid til at svare.',
  ],
  [
    '7. DIN KONTO. De fleste funktioner kræver en konto. Du forpligter dig til at give korrekte oplysninger, holde dem ajour og ikke dele din adgangskode. Den, der først sætter en Enhed op, bliver dens ejer og kan invitere, godkende og fjerne andre. Du er ansvarlig for alt, hvad der foretages via din konto, medmindre du har meddelt os, at den misbruges, eller misbruget skyldes os.',
  ],
  [
    '8. DIT INDHOLD. Dit Indhold tilhører dig eller den, der har givet dig lov til at bruge det. Vi gør ikke krav på ejendomsret til det. Du giver os kun tilladelse til at overføre, konvertere og vise dit Indhold, i det omfang det er nødvendigt for de funktioner, du bruger, for eksempel for at lave en lille forhåndsvisning, sende en fil til din telefon eller åbne et link, du har delt. Tilladelsen ophører, når Indholdet slettes, eller funktionen slås fra.',
  ],
  [
    '9. DELING. Du bestemmer, hvem der må se dit Indhold. Enhver, der modtager et delingslink, kan muligvis åbne det og sende det videre, indtil du fjerner linket. Den, der allerede har gemt en kopi, beholder den, efter at du er holdt op med at dele. Før du deler billeder af andre, skal du sikre dig deres samtykke.',
  ],
  [
    '10. HVAD DU IKKE MÅ. Medmindre loven giver dig en ret, som aftalen ikke kan fratage dig, må du ikke: (a) kopiere, sælge, udleje, udlåne eller viderelicensere Softwaren; (b) ændre den eller lave andre værker ud fra den; (c) skille den ad, dekompilere den eller på anden måde forsøge at få fat i dens kildekode; (d) omgå dens sikkerhed eller tekniske begrænsninger; (e) fjerne meddelelser om ophavsret eller varemærker; eller (f) bruge den til at udvikle et konkurrerende produkt.',
  ],
  [
    '11. OPEN SOURCE-SOFTWARE. Nogle dele af Softwaren stilles til rådighed af andre under open source-licenser. For disse dele gælder open source-licensen i stedet for aftalen, hvor de to afviger fra hinanden. Du finder meddelelserne og oplysning om, hvordan du får kildekoden, hvor du har ret til den, i appens indstillinger og i dokumentationen til din Enhed.',
  ],
  [
    '12. ANDRES TJENESTER OG APPS. Softwaren kan fungere sammen med tjenester, apps og enheder, som vi ikke laver, såsom et lager i skyen, du importerer filer fra, eller et tv, du afspiller en video på. Deres producenter er ansvarlige for dem, og deres egne vilkår og privatlivsregler gælder for din brug af dem. De kan ændres eller ophøre, og de funktioner, der afhænger af dem, kan da også ændres eller ophøre.',
  ],
  [
    '13. OPBEVAR EN EKSTRA KOPI. Enhver lagerenhed kan svigte, bortkomme eller blive beskadiget. En Enhed, der rummer den eneste kopi af dit Indhold, er ikke en sikkerhedskopi. Opbevar mindst én kopi mere af alt, hvad der er vigtigt for dig, et andet sted. Før du nulstiller, reparerer, returnerer eller bortgiver en Enhed, skal du kopiere det Indhold, du vil beholde, og derefter slette alle data på Enheden.',
  ],
  [
    '14. FJERNADGANG. For at du kan nå din Enhed, når du ikke er hjemme, kan Softwaren sende data gennem vores servere eller åbne en forbindelse gennem din router. Fjernadgang afhænger af din internetforbindelse, dit netværks indstillinger og tjenester, som vi ikke kontrollerer. Den kan til tider være langsom eller utilgængelig.',
  ],
  [
    '15. ÆNDRINGER AF ONLINETJENESTER. Vi kan ændre, begrænse eller nedlægge onlinetjenester eller dele af dem, for eksempel fordi teknologien eller loven har ændret sig, for at forhindre misbrug, eller fordi supporten af en Enhed er ophørt. Hvis en ændring fjerner en hovedfunktion ved din Enhed, giver vi dig så vidt muligt besked i god tid, så du kan gemme dit Indhold. Indhold på din Enhed bliver der, og du kan nå det på dit hjemmenetværk, så længe Enheden og dens software tillader det.',
  ],
  [
    '16. OMKOSTNINGER. Softwaren er gratis, medmindre vi tydeligt oplyser andet, før du bestiller noget. Din internet- eller mobiludbyder kan tage betaling for de data, Softwaren sender og modtager. Du kan begrænse sikkerhedskopiering til Wi-Fi i appens indstillinger.',
  ],
  [
    '17. EJENDOMSRET. Softwaren, dens design og vores navne, logoer og varemærker tilhører os eller vores licensgivere og er beskyttet ved lov. Aftalen giver dig ingen ret til at bruge vores navne, logoer eller varemærker.',
  ],
  [
    '18. DINE IDÉER. Vi hører gerne, hvad du mener. Hvis du sender os et forslag, må vi bruge det frit, uden vederlag og uden pligt til at holde det fortroligt. Send os ikke idéer, som du vil beholde for dig selv.',
  ],
  ['Afsnit 10, 17 til 21, 24 og 36 til 40 gælder fortsat, efter at aftalen er ophørt.'],
  ['19. HVAD VI IKKE LOVER'],
  [
    'a. SOFTWAREN LEVERES ”SOM DEN ER” OG ”SOM TILGÆNGELIG”. UD OVER HVAD AFTALEN UDTRYKKELIGT LOVER, GIVER VI OG VORES LEVERANDØRER INGEN GARANTIER AF NOGEN ART, HVERKEN UDTRYKKELIGE, STILTIENDE ELLER LOVBESTEMTE.',
  ],
  [
    'b. VI GIVER NAVNLIG INGEN STILTIENDE GARANTI FOR SALGBARHED, TILFREDSSTILLENDE KVALITET, EGNETHED TIL ET BESTEMT FORMÅL, ADKOMST ELLER IKKE-KRÆNKELSE.',
  ],
  [
    'c. VI LOVER IKKE, AT SOFTWAREN ALTID ER TILGÆNGELIG, AT DEN ER FEJLFRI, AT ENHVER FEJL BLIVER RETTET, ELLER AT INDHOLD ALDRIG KAN GÅ TABT ELLER BLIVE BESKADIGET.',
  ],
  [
    'd. INTET, SOM VI, VORES MEDARBEJDERE ELLER VORES FORHANDLERE SIGER ELLER SKRIVER, UDGØR EN GARANTI, MEDMINDRE VI UDTRYKKELIGT OG SKRIFTLIGT BEKRÆFTER DET SOM EN SÅDAN.',
  ],
  [
    'e. Disse fraskrivelser berører ikke den begrænsede garanti på din Enhed eller den lovbestemte reklamationsret, du har som køber.',
  ],
  ['20. BEGRÆNSNING AF VORES ANSVAR'],
  [
    'a. VI OG VORES LEVERANDØRER ER IKKE ANSVARLIGE FOR INDIREKTE, HÆNDELIGE ELLER SÆRLIGE SKADER, PØNALERSTATNING ELLER FØLGESKADER ELLER FOR TABT FORTJENESTE, DRIFTSTAB, MISTET ELLER BESKADIGET INDHOLD ELLER UDGIFTER TIL AT GENDANNE INDHOLD ELLER ERSTATTE SOFTWAREN.',
  ],
  [
    'b. I ALLE ANDRE TILFÆLDE ER DET HØJESTE BELØB, SOM VI OG VORES LEVERANDØRER SAMLET SKYLDER DIG EFTER AFTALEN, DEN PRIS, DU BETALTE FOR DEN ENHED, DU BRUGER SOFTWAREN MED.',
  ],
  [
    'c. BEGRÆNSNINGERNE GÆLDER UANSET KRAVETS RETSGRUNDLAG, HERUNDER UAGTSOMHED, OG SELV OM VI VIDSTE, AT SKADEN KUNNE OPSTÅ.',
  ],
  [
    'd. Intet i aftalen begrænser eller udelukker vores ansvar for død eller personskade forårsaget af vores uagtsomhed, for svig, for skade, som vi forvolder forsætligt eller ved grov uagtsomhed, eller for andet, hvor loven ikke tillader, at ansvaret begrænses eller udelukkes.',
  ],
  [
    '21. KRAV FRA ANDRE. Hvis nogen rejser et krav mod os, fordi du har brugt Softwaren i strid med aftalen, eller på grund af Indhold, du har gemt eller delt, forpligter du dig til at erstatte det tab og de rimelige omkostninger, det påfører os. Hvis du er forbruger, gælder dette kun, når overtrædelsen kan tilregnes dig. Vi underretter dig straks om et sådant krav og indgår ikke forlig for din regning uden først at spørge dig.',
  ],
  [
    '22. AFTALENS VARIGHED. Aftalen træder i kraft, når du accepterer den, og løber, indtil den bringes til ophør som beskrevet i afsnit 23. Du kan til enhver tid opsige den ved at slette Softwaren fra dine telefoner, tablets og computere og holde op med at bruge den på din Enhed.',
  ],
  [
    '23. HVORNÅR VI KAN OPSIGE DEN. Vi kan suspendere din adgang eller opsige aftalen, hvis du misligholder den groft eller gentagne gange, eller hvis loven forpligter os til det. Medmindre der er en presserende grund, såsom fare for andre, fortæller vi dig først, hvad der er galt, og giver dig rimelig tid til at rette op på det.',
  ],
  [
    '24. HVAD DER SÅ SKER. Når aftalen ophører, ophører din ret til at bruge Softwaren, og du skal slette alle kopier af den. Vi kan slette din konto efter en rimelig tid. Indholdet på din Enhed berøres ikke heraf; kopiér det, før du holder op med at bruge Enheden.',
  ],
  [
    '25. OVERDRAGELSE AF DIN ENHED. Hvis du sælger eller bortgiver din Enhed, må du overdrage den software, der kører på den, sammen med Enheden, forudsat at du sletter dit Indhold, fjerner Enheden fra din konto og ikke beholder kopier, og at den nye ejer accepterer aftalen. Din konto og din licens til denne app kan ikke overdrages.',
  ],
  [
    '26. EKSPORT. Flere landes love begrænser, hvor Softwaren må sendes hen, og hvem der må bruge den. Du forpligter dig til at overholde disse love og bekræfter, at du ikke bor i et land og ikke står på en liste over personer, som Softwaren ikke må leveres til.',
  ],
  [
    '27. OFFENTLIGE ORGANER. Softwaren er kommerciel computersoftware, udviklet udelukkende for private midler. Offentlige organer modtager den kun med de rettigheder, som aftalen giver alle andre brugere.',
  ],
  [
    '28. FARLIG ANVENDELSE. Softwaren er ikke beregnet til situationer, hvor en fejl kan medføre død, personskade eller alvorlig skade på ejendom eller miljø, såsom medicinsk udstyr, styring af køretøjer eller luftfartøjer eller atomanlæg. Brug den ikke dér.',
  ],
  [
    '29. TIDLIGE VERSIONER. Vi kan tilbyde dig funktioner, der er markeret som test-, forhånds- eller betaversion. De virker måske ikke korrekt og kan ændres eller forsvinde. Brug dem ikke med Indhold, som du ikke har en anden kopi af.',
  ],
  [
    '30. APPBUTIKKER. Hvis du har hentet appen i en appbutik, er aftalen indgået mellem dig og os og ikke med butikkens operatør. Operatøren er ikke ansvarlig for appen og har ingen pligt til at vedligeholde den eller yde support. Du skal også følge butikkens regler. Operatøren kan påberåbe sig dette afsnit og håndhæve det over for dig.',
  ],
  [
    '31. OPHAVSRET. Respekter andres værker. Hvis du mener, at nogen bruger vores onlinetjenester til at krænke din ophavsret, skal du sende os en meddelelse, der angiver værket og det sted, hvor det deles, oplyser, hvordan vi kan kontakte dig, og bekræfter, at dine oplysninger er korrekte. Vi kan fjerne adgangen til delt materiale og lukke konti for personer, der gentagne gange krænker rettigheder.',
  ],
  [
    '32. BØRN. Børn må kun bruge Softwaren med tilladelse fra og under opsyn af en forælder eller værge, som er ansvarlig for, hvad de gør med den. Vi opretter ikke bevidst konti til børn under den alder, hvor de efter loven kan samtykke til brugen af deres egne oplysninger.',
  ],
  [
    '33. ÆNDRINGER AF AFTALEN. Vi kan ændre aftalen, når Softwaren eller loven ændres. Hvis en ændring har betydning for dig, underretter vi dig i appen eller pr. mail, før den gælder, og beder dig acceptere den nye version. Hvis du ikke accepterer den, kan du holde op med at bruge Softwaren som beskrevet i afsnit 22. En ændring gælder aldrig for begivenheder, der fandt sted før den.',
  ],
  [
    '34. SÅDAN KONTAKTER VI HINANDEN. Vi kan sende dig meddelelser i appen eller til din kontos mailadresse. Du kan kontakte os via appens hjælpeside eller pr. post på den adresse, der står på din Enheds emballage.',
  ],
  [
    '35. OVERDRAGELSE AF AFTALEN. Vi kan overdrage aftalen til et andet selskab, der overtager Softwaren, så længe dine rettigheder ikke forringes derved. Du må kun overdrage den som beskrevet i afsnit 25.',
  ],
  [
    '36. LOVVALG. Aftalen er underlagt loven i det land, hvor det selskab, der er angivet på din Enhed, har sit vedtægtsmæssige hjemsted, bortset fra landets lovvalgsregler. De Forenede Nationers konvention om aftaler om internationale køb finder ikke anvendelse. Hvis du er forbruger, beholder du også beskyttelsen efter de ufravigelige regler i det land, hvor du bor.',
  ],
  [
    '37. LØSNING AF UENIGHEDER. Hvis noget går galt, så tal med os først: de fleste problemer kan vores support løse hurtigt. Hvis vi ikke sammen finder en løsning senest 60 dage efter, at du har skrevet til os, kan hver af os gå til domstolene. Hvis du er forbruger, kan du anlægge sag ved retten, hvor du bor, og vi kan kun anlægge sag mod dig dér. Regler, der giver dig mulighed for at henvende dig til et forbrugerklage- eller mæglingsorgan, berøres ikke.',
  ],
  [
    '38. HVIS EN DEL AF AFTALEN ER UGYLDIG; AFKALD. Hvis en domstol finder, at en del af aftalen er ugyldig, gælder resten fortsat. Selv om vi ikke straks gør en ret gældende, giver vi ikke afkald på den.',
  ],
  [
    '39. DINE RETTIGHEDER SOM FORBRUGER. Afsnit 19 og 20 gælder kun, i det omfang loven tillader det. Mange lande giver forbrugere rettigheder, som en kontrakt ikke kan begrænse eller udelukke, og intet i denne aftale gør det. Hvis du er forbruger, beholder du alle de rettigheder, som loven giver dig, hvor du bor.',
  ],
  [
    '40. HELE AFTALEN. Denne aftale udgør sammen med politikken for acceptabel brug hele aftalen mellem dig og os om Softwaren og erstatter alle tidligere aftaler. Hvor den er oversat, gælder versionen på det sprog, du accepterede den på, medmindre loven, hvor du bor, bestemmer andet.',
  ],
];
